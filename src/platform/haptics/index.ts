import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';

/** Light haptic feedback for a long press. */
export function lightHaptic(): void {
  void impactAsync(ImpactFeedbackStyle.Light);
}
