import stores from '~/stores';

/** Overlays that open over a message and leave the conversation visible. */
const SEE_THROUGH = ['/overlays/chat-message-menu/', '/overlays/chat-message-reactions/'];

/** Whether the user can see this screen or overlay. */
export function isInView({ componentId }: { componentId: number }): boolean {
  const { screens, openOverlays } = stores.states.navigation;
  const stack = [...screens.slice(-1), ...openOverlays];
  const place = stack.findIndex((page) => page.componentId === componentId);
  const above = stack.slice(place + 1);
  return place >= 0 && above.every(({ route }) => SEE_THROUGH.some((start) => route.uri.startsWith(start)));
}
