import type { BaseOverlay } from '~/components/base';
import stores from '~/stores';

/** What opens over a message, and leaves the conversation in view. */
const SEE_THROUGH = ['/overlays/chat-message-menu/', '/overlays/chat-message-reactions/'];

/** Whether the user has this page before them. */
export function isInView({ componentId }: BaseOverlay): boolean {
  const { overlays } = stores.states.navigation;
  const place = overlays.findIndex((overlay) => overlay.componentId === componentId);
  const above = overlays.slice(place + 1);
  return place >= 0 && above.every(({ route }) => SEE_THROUGH.some((start) => route.uri.startsWith(start)));
}
