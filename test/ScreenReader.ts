/*
 * Finds and operates the controls of a page by role and name, over a Chrome DevTools Protocol
 * session, which Playwright offers for Chromium alone. Every lookup reads the whole accessibility
 * tree afresh, so nothing found earlier is reused. Pressing and typing first wait in `finds`, then
 * act on the DOM node behind the entry.
 */
import type { CDPSession, Page } from '@playwright/test';
import { expect } from './browser';

interface Heard {
  role: string;
  name: string;
  /** Such as `focused`, `invalid` or `disabled`. */
  states: Record<string, unknown>;
  domNode: number;
}

/**
 * A string must equal the whole name. A part of it needs a regular expression.
 */
const fits = (name: string, wanted: string | RegExp) =>
  typeof wanted === 'string' ? name === wanted : wanted.test(name);

/** Uses a page as somebody who can't see it: through the browser's own accessibility tree, and nothing else. */
export class ScreenReader {
  private constructor(private readonly browser: CDPSession) {}

  static async on(page: Page): Promise<ScreenReader> {
    return new ScreenReader(await page.context().newCDPSession(page));
  }

  private async everything(): Promise<Heard[]> {
    const { nodes } = await this.browser.send('Accessibility.getFullAXTree');
    return nodes
      .filter(({ ignored }) => !ignored)
      .map(({ role, name, properties = [], backendDOMNodeId }) => ({
        role: role?.value ?? '',
        name: name?.value ?? '',
        states: Object.fromEntries(properties.map((state) => [state.name, state.value.value])),
        domNode: backendDOMNodeId!,
      }));
  }

  /** Waits until something of this role and name can be reached. */
  async finds(role: string, name: string | RegExp): Promise<Heard> {
    let found: Heard | undefined;
    // Reads the tree again until the control turns up or 20 seconds have passed. A disabled
    // control does not count as found, but its name is still listed in the error.
    await expect(async () => {
      const all = await this.everything();
      found = all.find((each) => each.role === role && fits(each.name, name) && !each.states.disabled);
      const others = all.flatMap((each) => (each.role === role ? [each.name] : []));
      if (!found) throw new Error(`No ${role} "${name}" among: ${others.join(' | ')}`);
    }).toPass({ timeout: 20_000 });
    return found!;
  }

  async hears(text: string | RegExp): Promise<void> {
    // The names are joined into one text, so a string may match any part of it.
    await expect.poll(async () => (await this.everything()).map(({ name }) => name).join('\n')).toMatch(text);
  }

  /**
   * If several nodes report focus, the last in the tree counts. Undefined if none does.
   */
  focused = async () => (await this.everything()).findLast(({ states }) => states.focused);

  private async run(role: string, name: string | RegExp, action: string): Promise<void> {
    const { domNode } = await this.finds(role, name);
    const { object } = await this.browser.send('DOM.resolveNode', { backendNodeId: domNode });
    // The action is source text that runs in the page, with the element as `this`.
    await this.browser.send('Runtime.callFunctionOn', {
      objectId: object.objectId,
      functionDeclaration: `function () { ${action} }`,
    });
  }

  /**
   * A scripted click does not move the focus, so that is done first.
   */
  press = (name: string | RegExp, role = 'button') => this.run(role, name, 'this.focus(); this.click();');

  async type(field: string | RegExp, text: string, role = 'textbox'): Promise<void> {
    await this.run(role, field, 'this.focus();');
    // Goes to whatever has the focus, at the caret, and sends no key events.
    await this.browser.send('Input.insertText', { text });
  }
}
