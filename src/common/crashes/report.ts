/*
 * Turns an error and its context into the text of a crash report.
 */
import { maskSecrets } from '../logging';

/** The user, route and device of a crash. */
export interface CrashContext {
  userId: number | null;
  uri: string;
  deviceId: string;
  version: string;
  buildNumber: string;
  isEmulator: boolean;
}

export function generateCrashReport(error: Error, context: CrashContext): string {
  // Only the first line of the message is kept; an empty one becomes 'Unknown Error'.
  const [message] = error.message.split('\n');
  const report = `
${error.name}: ${message || 'Unknown Error'}

*****CONTEXT*****
userId: ${context.userId}
uri: ${context.uri}
device: ${context.deviceId}
version: ${context.version}
build: ${context.buildNumber}
`;
  // Masking comes last, so that it covers both message and URI.
  return maskSecrets(report);
}
