import { useEffect } from 'react';
import stores from '~/stores';

/** The third-party sign-ins to offer. They are asked for again when the connection returns. Call it in an observer. */
export function useProviders() {
  const { appState, connectionStatus } = stores.states.app;
  const isOnline = appState === 'active' && connectionStatus === 'connected';
  useEffect(() => void stores.services.auth.loadProviders(), [isOnline]);
  const { isLoadingProviders, hasApple, hasFacebook } = stores.states.auth;
  return { isLoadingProviders, hasApple, hasFacebook };
}
