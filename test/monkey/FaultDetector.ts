import type { Page } from '@playwright/test';
import { wordsIn } from '../browser';
import { BROKEN_TEXT } from '../SweptApp';

const CRASH_TITLES = [wordsIn('en')('ErrorOverlay:title'), wordsIn('vi')('ErrorOverlay:title')];
/** Exceptions that the app catches and only logs, and links to nowhere. */
const LOGGED_FAULT = /^error \[(CRASH|NAVIGATION|LIVE|START)\]|No route matches/;

/** Collects what must never happen, whatever the user does and however bad the network is. */
export class FaultDetector {
  readonly faults = new Set<string>();

  constructor(page: Page) {
    page.on('pageerror', (error) => this.faults.add(`page error: ${error.stack ?? error.message}`));
    page.on('console', (message) => {
      const line = `${message.type()} ${message.text()}`;
      if (LOGGED_FAULT.test(line)) this.faults.add(`logged: ${line}`);
    });
    // Injected failures use another status.
    page.on('response', (response) => {
      if (response.status() !== 500) return;
      const request = response.request();
      this.faults.add(
        `server error: ${request.method()} ${request.url()} ${request.postData()?.slice(0, 300) ?? ''}`,
      );
    });
  }

  checkText(text: string): void {
    for (const line of text.split('\n')) {
      if (CRASH_TITLES.includes(line)) this.faults.add('the crash page shows');
      if (BROKEN_TEXT.test(line)) this.faults.add(`broken text: ${line}`);
    }
  }
}
