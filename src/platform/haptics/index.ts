import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';

/** Light haptic feedback for a long press. */
export function knock(): void {
  void impactAsync(ImpactFeedbackStyle.Light);
}
