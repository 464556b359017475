import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';

/** The light knock that answers a long press. */
export function knock(): void {
  void impactAsync(ImpactFeedbackStyle.Light);
}
