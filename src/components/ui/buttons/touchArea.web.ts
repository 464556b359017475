import { Colors } from '~/common/colors';
import { dragRows } from '../layout/dragRows';

/**
 * Browsers have no hit slop, so an invisible pseudo-element behind each control extends it to 44 by 44. A
 * second one on top draws the hover tint (a mid grey, visible on light and dark) and the focus ring. The ring
 * is inset, since lists clip what lies outside a row; a white inner line, behind the content, makes it
 * visible on blue. The scroll margin keeps a focused control clear of headers and footers.
 */
const RULES = `
[data-touch] { scroll-margin-block: 80px; }
[data-touch][aria-disabled="true"] { cursor: default; }
[data-touch]::before {
  content: ''; position: absolute; z-index: -1; left: 50%; top: 50%; transform: translate(-50%, -50%);
  width: 100%; height: 100%; min-width: 44px; min-height: 44px;
}
[data-touch]::after { position: absolute; inset: 0; border-radius: inherit; pointer-events: none; }
@media (hover: hover) {
  [data-touch]:hover:not([aria-disabled="true"], :has([data-touch]:hover))::after {
    content: ''; background: rgba(130, 140, 180, 0.14);
  }
  [role="link"]:not([data-touch]):hover { text-decoration: underline; }
}
:focus-visible { outline: 2px solid ${Colors.BLUE} !important; outline-offset: -2px; }
[role="link"]:focus-visible { outline-offset: 1px; }
[data-touch]:focus-visible { outline: none !important; }
[data-touch]:focus-visible::after { content: ''; z-index: 1; border: 2px solid ${Colors.BLUE}; }
[data-touch]:focus-visible::before {
  min-width: 0; min-height: 0; border-radius: inherit; box-shadow: inset 0 0 0 4px ${Colors.WHITE};
}
input:focus-visible, textarea:focus-visible, [tabindex="-1"]:focus-visible { outline: none !important; }
`;

const sheet = document.createElement('style');
sheet.textContent = RULES;
document.head.append(sheet);
dragRows();

/** The shortest long press of the app, in milliseconds. */
const LONG_PRESS = 250;
let touchStart = 0;

/**
 * A touch ends in a click on whatever is under the finger by then. After a long press that can be the menu it has just
 * opened, which would close or choose something. A mouse has no such clicks.
 */
function preventClickElsewhere(event: TouchEvent): void {
  if (event.timeStamp - touchStart < LONG_PRESS || !event.cancelable) return;
  const { clientX, clientY } = event.changedTouches[0]!;
  const touched = (event.target as Element).closest('[data-touch]');
  const under = document.elementFromPoint(clientX, clientY);
  if (under?.closest('[data-touch]') !== touched) event.preventDefault();
}
document.addEventListener('touchstart', (event) => (touchStart = event.timeStamp), {
  capture: true,
  passive: true,
});
document.addEventListener('touchend', preventClickElsewhere, { capture: true });

const STEPS: Record<string, number | undefined> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/** Radio buttons outside a `radiogroup` are grouped by the nearest ancestor that holds more than one. */
function groupOf(element: HTMLElement, selector: string): Element | null {
  const declared = element.closest('[role=radiogroup], [role=tablist]');
  if (declared || element.getAttribute('role') !== 'radio') return declared;
  let parent = element.parentElement;
  while (parent && parent.querySelectorAll(selector).length < 2) parent = parent.parentElement;
  return parent;
}

/**
 * Moves the focus to the next enabled radio button or tab, wrapping around. It does not select, because many choices
 * close their sheet or send a request: Space does that.
 */
function moveByKey(event: KeyboardEvent, step: number): void {
  const element = event.currentTarget as HTMLElement;
  if (event.target !== element || event.altKey || event.metaKey) return;
  const selector = `[role=${element.getAttribute('role')}]:not([aria-disabled=true])`;
  const group = groupOf(element, selector);
  if (!group) return;
  event.preventDefault();
  const all = [...group.querySelectorAll<HTMLElement>(selector)];
  all.at((all.indexOf(element) + step) % all.length)?.focus();
}

/**
 * Adds keyboard activation to switches, check boxes, tabs and links, which are rendered as plain elements.
 */
function pressByKey(event: KeyboardEvent): void {
  const element = event.currentTarget as HTMLElement;
  const step = STEPS[event.key];
  if (step) return moveByKey(event, step);
  const key = element.getAttribute('role') === 'link' ? 'Enter' : ' ';
  if (event.key !== key || event.target !== element || element.tagName !== 'DIV') return;
  event.preventDefault();
  element.click();
}

/** A right click and the context menu key act as a long press. */
export const menuKeys = (onLongPress?: ((event: any) => void) | null) =>
  onLongPress && {
    onContextMenu(event: { nativeEvent: PointerEvent; preventDefault(): void }) {
      // A long touch fires this event too.
      if (event.nativeEvent.pointerType === 'touch') return;
      event.preventDefault();
      onLongPress(event);
    },
  };

const area = { dataSet: { touch: '' }, onKeyDown: pressByKey };

export const touchArea = () => area;
