import { Colors } from '~/common/colors';
import { dragRows } from '../layout/dragRows';

/**
 * A browser knows no touch area beyond an element, so an unseen one stands behind it, 44 points wide and high. A ring
 * shows keyboard users where they are; the margin keeps it clear of headers and of the tab bar.
 */
const RULES = `
[data-touch] { scroll-margin-block: 80px; }
[data-touch]::before {
  content: ''; position: absolute; z-index: -1; left: 50%; top: 50%; transform: translate(-50%, -50%);
  width: 100%; height: 100%; min-width: 44px; min-height: 44px;
}
:focus-visible { outline: 3px solid ${Colors.BLUE} !important; outline-offset: 2px; }
input:focus-visible, textarea:focus-visible, [tabindex="-1"]:focus-visible { outline: none !important; }
`;

const sheet = document.createElement('style');
sheet.textContent = RULES;
document.head.append(sheet);
dragRows();

const STEPS: Record<string, number | undefined> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/** From answer to answer, and from tab to tab. */
function moveByKey(event: KeyboardEvent, step: number): void {
  const element = event.currentTarget as HTMLElement;
  const group = element.closest('[role=radiogroup], [role=tablist]');
  if (!group) return;
  event.preventDefault();
  const all = [...group.querySelectorAll<HTMLElement>(`[role=${element.getAttribute('role')}]`)];
  all.at((all.indexOf(element) + step) % all.length)?.focus();
}

/** Switches, check boxes, tabs and links drawn as plain elements lack the keys that browsers give real buttons. */
function pressByKey(event: KeyboardEvent): void {
  const element = event.currentTarget as HTMLElement;
  const step = STEPS[event.key];
  if (step) return moveByKey(event, step);
  const key = element.getAttribute('role') === 'link' ? 'Enter' : ' ';
  if (event.key !== key || event.target !== element || element.tagName !== 'DIV') return;
  event.preventDefault();
  element.click();
}

/** The mouse's second button and the menu key do what a finger does by staying. */
export const menuKeys = (onLongPress?: ((event: any) => void) | null) =>
  onLongPress && {
    onContextMenu(event: { nativeEvent: PointerEvent; preventDefault(): void }) {
      // A long touch ends in this event, too.
      if (event.nativeEvent.pointerType === 'touch') return;
      event.preventDefault();
      onLongPress(event);
    },
  };

const area = { dataSet: { touch: '' }, onKeyDown: pressByKey };

export const touchArea = () => area;
