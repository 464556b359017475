import { useEffect } from 'react';
import stores from '~/stores';

/** The third-party sign-ins to offer. Call it in an observer. */
export function useProviders() {
  useEffect(() => void stores.services.auth.loadProviders(), []);
  const { hasApple, hasFacebook } = stores.states.auth;
  return { hasApple, hasFacebook };
}
