import { onUnhandledError } from '~/platform/unhandled-errors';
import { describe, Logger } from '../logging';
import { type CrashService, type CrashUser, LocalCrashService } from './CrashService';
import { type CrashContext, generateCrashReport } from './report';

/** What lies above this layer and is handed in at the start. */
interface Links {
  context(): CrashContext;
  /** Sends a report to the people who run the service. */
  send(report: string): Promise<unknown>;
}

/** Reports what nobody caught. */
export class Crashes {
  static service: CrashService = new LocalCrashService();
  private static links?: Links;
  private static lastReport = '';

  /** The first thing at a start: from here on no error goes unseen. */
  static start(): void {
    onUnhandledError(Crashes.record);
  }

  /** From here on crashes are also reported to the service's staff. */
  static async init(links: Links): Promise<void> {
    Crashes.links = links;
  }

  static setUser(user: CrashUser | null): void {
    Crashes.service.setUser(user);
  }

  static leaveBreadcrumb(text: string): void {
    Crashes.service.leaveBreadcrumb(text);
  }

  /** For an error that nobody caught, or that took down the view tree. */
  static readonly record = (thrown: unknown): void => {
    const error = thrown instanceof Error ? thrown : new Error(describe(thrown));
    Crashes.service.record(error);
    Crashes.onHandleError(error);
  };

  static onHandleError(error: Error): void {
    const context = Crashes.links?.context();
    if (!context || context.isEmulator) return;
    if (Logger.IGNORE_KEYWORDS.some((word) => error.message.includes(word))) return;
    const report = generateCrashReport(error, context);
    // An error in a timer or a drawing loop comes back many times a second.
    if (report === Crashes.lastReport) return;
    Crashes.lastReport = report;
    Logger.error('CRASH', error);
    Crashes.links?.send(report).catch((reason: unknown) => Logger.warn('CRASH', 'report not sent', reason));
  }
}
