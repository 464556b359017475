import { Colors } from '~/common/colors';

/**
 * A browser knows no touch area beyond an element, so an unseen one stands behind it, 44 points wide and high. And a
 * ring shows keyboard users where they are.
 */
const RULES = `
[data-touch]::before {
  content: ''; position: absolute; z-index: -1; left: 50%; top: 50%; transform: translate(-50%, -50%);
  width: 100%; height: 100%; min-width: 44px; min-height: 44px;
}
:focus-visible { outline: 3px solid ${Colors.BLUE} !important; outline-offset: 2px; }
input:focus-visible, textarea:focus-visible { outline: none !important; }
`;

const sheet = document.createElement('style');
sheet.textContent = RULES;
document.head.append(sheet);

/** Switches, check boxes, tabs and links drawn as plain elements lack the keys that browsers give real buttons. */
function pressByKey(event: KeyboardEvent): void {
  const element = event.currentTarget as HTMLElement;
  const key = element.getAttribute('role') === 'link' ? 'Enter' : ' ';
  if (event.key !== key || event.target !== element || element.tagName !== 'DIV') return;
  event.preventDefault();
  element.click();
}

const area = { dataSet: { touch: '' }, onKeyDown: pressByKey };

export const touchArea = () => area;
