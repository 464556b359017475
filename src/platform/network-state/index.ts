/*
 * Translates the phone's network state into the app's own form, both for a single reading and for
 * changes.
 */
import { addNetworkStateListener, getNetworkStateAsync } from 'expo-network';
import type { NetworkState as PhoneState } from 'expo-network';
import type { Connection, NetworkState } from './NetworkState';

export type { Connection } from './NetworkState';

/**
 * "WIFI" becomes "wifi". A state without fields becomes "unknown" and counts as disconnected.
 */
const describe = ({ type, isConnected }: PhoneState): Connection => ({
  type: (type ?? 'unknown').toLowerCase(),
  isConnected: isConnected ?? false,
});

export const networkState: NetworkState = {
  read: async () => describe(await getNetworkStateAsync()),
  listen(onChange) {
    const subscription = addNetworkStateListener((state) => onChange(describe(state)));
    return () => subscription.remove();
  },
};
