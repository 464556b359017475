import { AppState } from 'react-native';

export type AppPhase = 'active' | 'background' | 'inactive';

// Before the first event a phone may name no state, or one that only extensions have.
const phase = (state?: string | null): AppPhase =>
  state === 'background' || state === 'inactive' ? state : 'active';

/** Whether the app is in front. A browser's page is in the background while another tab covers it. */
export const appState = {
  current: (): AppPhase => phase(AppState.currentState),
  listen(onChange: (phase: AppPhase) => void): () => void {
    const subscription = AppState.addEventListener('change', (state) => onChange(phase(state)));
    return () => subscription.remove();
  },
};
