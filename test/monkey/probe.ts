import type { Stores } from '~/stores';

/** Set in the page by the test hook. */
declare const stores: Stores;

export interface Query {
  /** Decides between equally good controls. */
  salt: number;
  /** How long to wait for responses, in milliseconds. */
  patience: number;
  /** How often each control was used, by `Control.key`. The least used are preferred. */
  uses: Record<string, number>;
  prefersExits?: boolean;
}

export interface Control {
  key: string;
  name: string;
  /** The input mode or type of a text field. */
  field?: string;
  isExit: boolean;
  x: number;
  y: number;
}

export interface Snapshot {
  route: string;
  /** Overlays and dialogs that the user must be able to close. */
  depth: number;
  text: string;
  control?: Control;
}

export type Probe = (query: Query) => Promise<Snapshot>;

/**
 * Defines `window.probe`, which waits for the app, reads it and chooses a control, all in one round trip. It is sent to
 * the browser as source text, so it must be self-contained.
 */
export function installProbe(): void {
  const FIELDS = 'textarea, input:not([type=checkbox], [type=radio], [type=file], [type=range])';
  const CONTROLS = `${FIELDS}, input[type=checkbox], button, a[href], [tabindex="0"], [role=tab], [role=radio]`;
  const DIALOGS = '[aria-modal=true]';
  const EXITS = /^(back|close|cancel|done|ok|discard|quay lại|đóng|hủy|bỏ|xong)$/i;
  /** A staff tool that crashes the app on purpose. */
  const FORBIDDEN = /^Force Crash/;
  let pending = 0;

  const realFetch = window.fetch;
  window.fetch = (...args) => (pending++, realFetch(...args).finally(() => pending--));
  window.open = () => null;
  // The code of a page is fetched by a script element when the page first opens.
  const watchScript = (node: Node) => {
    if (!(node instanceof HTMLScriptElement) || !node.src) return;
    pending++;
    for (const event of ['load', 'error']) node.addEventListener(event, () => pending--);
  };
  addEventListener('load', () =>
    new MutationObserver((changes) =>
      changes.forEach(({ addedNodes }) => addedNodes.forEach(watchScript)),
    ).observe(document.head, { childList: true }),
  );

  // Short timers drive transitions and debounced searches. Waiting for them is what lets a seed replay.
  const timers = new Set<unknown>();
  const { setTimeout: realSetTimeout, clearTimeout: realClearTimeout } = window;
  Object.assign(window, {
    setTimeout(run: (...args: unknown[]) => void, delay = 0, ...args: unknown[]) {
      const id: number = realSetTimeout(() => (timers.delete(id), run(...args)), delay);
      if (delay <= 400) timers.add(id);
      return id;
    },
    clearTimeout: (id: number) => (timers.delete(id), realClearTimeout(id)),
  });

  async function settle(patience: number): Promise<void> {
    const start = performance.now();
    let lastResponse = start;
    for (let calm = 0; calm < 2;) {
      await new Promise((resolve) => (calm ? requestAnimationFrame(resolve) : realSetTimeout(resolve, 15)));
      const now = performance.now();
      if (pending && now - start < patience) lastResponse = now;
      const isBusy = lastResponse === now || (timers.size > 0 && now - lastResponse < 1000);
      calm = isBusy ? 0 : calm + 1;
    }
  }

  /** From 0 to 1. Ranking by hash, not by index, keeps a replay on course when one control more or less shows. */
  function hash(text: string, salt: number): number {
    let value = salt;
    for (const letter of text) value = Math.imul(value ^ (value >>> 15) ^ letter.charCodeAt(0), 0x85ebca6b);
    return (value >>> 0) / 2 ** 32;
  }

  function choose(route: string, { salt, uses, prefersExits }: Query): Control | undefined {
    const scope = [...document.querySelectorAll(DIALOGS)].at(-1) ?? document;
    const ranked = [...scope.querySelectorAll<HTMLInputElement>(CONTROLS)]
      .filter((element) => !element.closest('[inert], [aria-disabled=true], :disabled') && !element.readOnly)
      .map((element, index) => {
        const name = (element.ariaLabel || element.placeholder || element.textContent || '').slice(0, 60);
        // Rows of a list differ in their long names only, and count as one control. So do numbers.
        const kind = name.length > 30 ? `row of ${element.childElementCount}` : name.replaceAll(/\d+/g, '0');
        const isTabBar = element.role === 'tab' && !element.closest('[data-page]');
        const key = `${isTabBar ? '' : route} ${kind}`;
        const isExit = !!prefersExits && (EXITS.test(name) || isInBackCorner(element));
        // Avoid leaving a page right after reaching it.
        const bias = isExit ? -4 : /^(back|close|quay lại|đóng)$/i.test(name) ? 1 : 0;
        // A field is worth several texts.
        const wantsText = !prefersExits && element.matches(FIELDS);
        const used = (uses[key] ?? 0) * (wantsText ? 0.25 : 1);
        const luck = hash(kind, salt) * (wantsText ? 0.7 : 2) + hash(`${index}`, salt) / 1000;
        return { element, name, key, isExit, rank: used + luck + bias };
      })
      .toSorted((a, b) => a.rank - b.rank);

    for (const { element, name, key, isExit } of ranked) {
      if (FORBIDDEN.test(name) || !element.checkVisibility({ visibilityProperty: true })) continue;
      const point = hitPoint(element) ?? (scrollTo(element), hitPoint(element));
      const field = element.matches(FIELDS) ? element.inputMode || element.type : undefined;
      if (point) return { key, name, field, isExit, ...point };
    }
    return undefined;
  }

  /** Some back buttons are named after the page that they lead to. */
  function isInBackCorner(element: Element): boolean {
    const { left, top, bottom } = element.getBoundingClientRect();
    return left >= 0 && left < 30 && top >= 0 && bottom < 80;
  }

  function hitPoint(element: Element) {
    const { left, top, width, height } = element.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 2];
    return element.contains(document.elementFromPoint(x, y)) ? { x, y } : undefined;
  }

  /** Not `scrollIntoView`, which also moves clipped containers that a user cannot scroll. */
  function scrollTo(element: Element): void {
    for (let parent = element.parentElement; parent; parent = parent.parentElement) {
      const { overflowX, overflowY } = getComputedStyle(parent);
      if (!/auto|scroll/.test(overflowX + overflowY)) continue;
      const [inner, outer] = [element.getBoundingClientRect(), parent.getBoundingClientRect()];
      const left = inner.x + inner.width / 2 - outer.x - outer.width / 2;
      const top = inner.y + inner.height / 2 - outer.y - outer.height / 2;
      parent.scrollBy({
        left: overflowX === 'hidden' ? 0 : left,
        top: overflowY === 'hidden' ? 0 : top,
        behavior: 'instant',
      });
    }
  }

  const probe: Probe = async (query) => {
    await settle(query.patience);
    const { activeUri = '', overlays, screens } = stores.states.navigation;
    const route = stores.services.navigation.router.handle(activeUri)?.route.pattern ?? activeUri;
    // With no screen beneath them, pages are steps of signing in or onboarding, and may lead only forward.
    const depth = (screens.length ? overlays.length : 0) + document.querySelectorAll(DIALOGS).length;
    const labels = [...document.querySelectorAll('[aria-label]:not([inert] *)')].map(
      (each) => each.ariaLabel,
    );
    return {
      route,
      depth,
      text: [document.body.innerText, ...labels].join('\n'),
      control: choose(route, query),
    };
  };
  Object.assign(window, { probe });
}
