import { describe } from './secrets';

type Level = 'debug' | 'info' | 'warn' | 'error';

/** Writes tagged lines to the development log, with secrets masked. */
export class Logger {
  /** An error whose message contains one of these words is not reported as a crash. */
  static readonly IGNORE_KEYWORDS: readonly string[] = [];

  static debug(tag: string, ...parts: unknown[]): void {
    if (__DEV__) write('debug', tag, parts);
  }

  static info(tag: string, ...parts: unknown[]): void {
    write('info', tag, parts);
  }

  static warn(tag: string, ...parts: unknown[]): void {
    write('warn', tag, parts);
  }

  static error(tag: string, ...parts: unknown[]): void {
    write('error', tag, parts);
  }
}

function write(level: Level, tag: string, parts: unknown[]): void {
  console[level](`[${tag}]`, ...parts.map(describe));
}
