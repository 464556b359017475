import { onUnhandledError } from '~/platform/unhandled-errors';
import { describe, Logger } from '../logging';
import { type CrashService, type CrashUser, LocalCrashService } from './CrashService';
import { type CrashContext, generateCrashReport } from './report';

/** Dependencies from higher layers, injected at startup. */
interface Links {
  context(): CrashContext;
  /** Sends a crash report to the service's staff. */
  send(report: string): Promise<unknown>;
}

/** Reports uncaught errors. */
export class Crashes {
  static service: CrashService = new LocalCrashService();
  private static links?: Links;
  private static lastReport = '';

  /** Call first at startup, so that no error is missed. */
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

  /** For uncaught errors, and those that crashed the view tree. */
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
    // An error in a timer or a render loop repeats many times a second.
    if (report === Crashes.lastReport) return;
    Crashes.lastReport = report;
    Logger.error('CRASH', error);
    Crashes.links?.send(report).catch((reason: unknown) => Logger.warn('CRASH', 'report not sent', reason));
  }
}
