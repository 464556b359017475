import { Colors, familyName } from '~/common/colors';

const SHOWN_FOR = 2000;

/** Browsers have no native toast, so this adds an element on top of the app. */
export function systemToast(text: string): void {
  const line = document.createElement('div');
  line.textContent = text;
  line.setAttribute('role', 'status');
  Object.assign(line.style, {
    position: 'fixed',
    bottom: '96px',
    left: '50%',
    transform: 'translateX(-50%)',
    zIndex: '1000',
    maxWidth: '300px',
    padding: '10px 16px',
    borderRadius: '12px',
    background: Colors.DARKGRAY,
    color: Colors.WHITE,
    font: `14px ${familyName('SemiBold')}, sans-serif`,
    pointerEvents: 'none',
  });
  document.body.append(line);
  setTimeout(() => line.remove(), SHOWN_FOR);
}
