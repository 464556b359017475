/** The light knock that answers a long press, where the browser's device can give one. */
export function knock(): void {
  navigator.vibrate?.(10);
}
