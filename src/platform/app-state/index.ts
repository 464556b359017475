import { AppState } from 'react-native';

export type AppPhase = 'active' | 'background' | 'inactive';

// A phone may report no state before the first event, or one that only app extensions have.
const phase = (state?: string | null): AppPhase =>
  state === 'background' || state === 'inactive' ? state : 'active';

/** Whether the app is in the foreground. In a browser, a hidden tab counts as background. */
export const appState = {
  current: (): AppPhase => phase(AppState.currentState),
  listen(onChange: (phase: AppPhase) => void): () => void {
    const subscription = AppState.addEventListener('change', (state) => onChange(phase(state)));
    return () => subscription.remove();
  },
};
