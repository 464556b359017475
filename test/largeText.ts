import type { Page } from '@playwright/test';

const LIMITS = {
  /** The most that a phone's text size setting enlarges the app's text (`LARGEST_TEXT`). */
  size: '130%',
  /** Letters such as "g" reach a little out of their line. */
  slack: 3,
  footer: 100,
};

/** Runs in the page. */
async function findMisfits({ size, slack, footer }: typeof LIMITS): Promise<string[]> {
  const range = document.createRange();
  const isScroller = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflow);

  /** The nearest ancestor that clips the element, if it is not one that scrolls. */
  function clipAround(element: Element | null): Element | null {
    if (!element || isScroller(element)) return null;
    return getComputedStyle(element).overflow === 'visible' ? clipAround(element.parentElement) : element;
  }
  function isCutOff(element: Element, text: DOMRect): boolean {
    const { textOverflow, webkitLineClamp } = getComputedStyle(element);
    const clipping = clipAround(element.parentElement);
    // Long posts are folded, at any size.
    if (!clipping || getComputedStyle(clipping).maxHeight !== 'none') return false;
    if (textOverflow === 'ellipsis' || webkitLineClamp !== 'none') return false;
    const clip = clipping.getBoundingClientRect();
    const beyond = [
      clip.left - text.left,
      text.right - clip.right,
      clip.top - text.top,
      text.bottom - clip.bottom,
    ];
    return Math.max(...beyond) > slack;
  }
  /** A tab's name, or a button at the lower edge of the page. */
  function isOnBar(element: Element): boolean {
    const control = element.closest('button, [role=tab]');
    if (!control || control.role === 'tab') return control !== null;
    const isLow = control.getBoundingClientRect().bottom > innerHeight - footer;
    for (let around = control.parentElement; isLow && around; around = around.parentElement)
      if (isScroller(around)) return false;
    return isLow;
  }
  function linesOf(node: Node, start = 0, end = node.nodeValue!.length): number {
    range.setStart(node, start);
    range.setEnd(node, end);
    return new Set([...range.getClientRects()].map(({ top }) => Math.round(top))).size;
  }
  function reachesOutOfButton(element: Element, text: DOMRect): boolean {
    if (clipAround(element)) return false;
    const control = element.closest('button')?.getBoundingClientRect();
    return control !== undefined && Math.max(control.left - text.left, text.right - control.right) > slack;
  }
  const hasBrokenWord = (node: Node) =>
    !node.nodeValue!.includes('://') &&
    [...node.nodeValue!.matchAll(/[\p{L}\p{M}]{2,}/gu)].some(
      ({ 0: word, index }) => linesOf(node, index, index + word.length) > 1,
    );

  const texts: Node[] = [];
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const { currentNode: node } = walker;
    const element = node.parentElement!;
    const isSeen = element.checkVisibility({ opacityProperty: true, visibilityProperty: true });
    const isOther = element.closest('[inert], script, style, noscript, textarea, .leaflet-container');
    if (node.nodeValue!.trim() && isSeen && !isOther && element.offsetWidth > 1) texts.push(node);
  }
  const lines = texts.map((node) => linesOf(node));

  document.documentElement.style.setProperty('text-size-adjust', size);
  await new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));
  const found = texts.flatMap((node, index) => {
    const element = node.parentElement;
    if (!element) return [];
    range.selectNodeContents(node);
    const bounds = range.getBoundingClientRect();
    const faults = {
      'is cut off': isCutOff(element, bounds),
      'reaches out of its button': reachesOutOfButton(element, bounds),
      'has a broken word': hasBrokenWord(node),
      'needs a second line': lines[index] === 1 && isOnBar(element) && linesOf(node) > 1,
    };
    return Object.entries(faults).flatMap(([fault, isSo]) => (isSo ? [`"${node.nodeValue}" ${fault}`] : []));
  });
  document.documentElement.style.removeProperty('text-size-adjust');
  return [...new Set(found)];
}

/** What no longer fits the top page when all text is as large as a phone can make it. */
export async function largeTextFindings(page: Page): Promise<string[]> {
  const found = await page.evaluate(findMisfits, LIMITS);
  return found.map((finding) => `with large text, ${finding}`);
}
