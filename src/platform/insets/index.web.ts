export const barInsets = { top: 0, bottom: 0 };
export const InsetsRecorder = () => null;
