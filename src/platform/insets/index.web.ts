/**
 * Gives browsers zero insets and a recorder that renders nothing.
 */
export const barInsets = { top: 0, bottom: 0 };
export const hasHomeIndicator = false;
export const InsetsRecorder = () => null;
