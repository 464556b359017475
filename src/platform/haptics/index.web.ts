/** Light haptic feedback for a long press, if the device supports vibration. */
export function lightHaptic(): void {
  navigator.vibrate?.(10);
}
