import type { AccessibilityActionEvent } from 'react-native';
import i18n from '~/common/i18n';

interface SpokenLink {
  text: string;
  follow: () => void;
}

/** On phones a long press opens the menu. */
export const menuKeys = (_speaker: string, _open: () => void) => ({});

/**
 * Names the author, since a screen reader cannot tell which side a message is on, and offers the menu as an action. On
 * the text and not on the whole message, whose links and photos would then be out of reach.
 */
export const spokenText = (
  speaker: string,
  text: string,
  open?: () => void,
  links: readonly SpokenLink[] = [],
) => ({
  'aria-label': `${speaker}: ${text}`,
  ...(open && {
    accessibilityActions: [
      { name: 'menu', label: i18n.s('kit:options') },
      ...links.map((link, index) => ({ name: String(index), label: link.text })),
    ],
    onAccessibilityAction: ({ nativeEvent: { actionName } }: AccessibilityActionEvent) =>
      (links[Number(actionName)]?.follow ?? open)(),
  }),
});
