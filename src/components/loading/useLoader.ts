import { useEffect, useMemo } from 'react';
import { Loader } from '~/common/loading';
import stores from '~/stores';
import { ConnectionStatus } from '~/stores/app';

type Options<Value> = ConstructorParameters<typeof Loader<Value>>[0];

/**
 * A loader for a function component, such as a card. It loads unless the value is cached, and again when the connection
 * is back. Lists recycle their cards, so each `key` gets a new loader; the options may depend on nothing else that
 * changes. For observers.
 */
export function useLoader<Value>(
  key: string | number,
  options: Options<Value>,
  isNeeded = true,
): Loader<Value> {
  // oxlint-disable-next-line react/exhaustive-deps -- the key stands for the options
  const loader = useMemo(() => new Loader(options), [key]);
  const isOnline = stores.states.app.connectionStatus === ConnectionStatus.Connected;
  useEffect(() => {
    if (!isNeeded) return;
    const { state } = loader;
    if (state === 'loading' || (isOnline && state !== 'loaded')) void loader.load();
  }, [loader, isOnline, isNeeded]);
  return loader;
}
