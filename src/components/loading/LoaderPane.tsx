import { Observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import type { Loader } from '~/common/loading';
import { EmptyState, ErrorState, Images, PrivateState } from '~/components/ui';
import { LoadingRows } from './LoadingRows';

interface Props<Value> {
  loader: Loader<Value>;
  /** Plain rows by default. */
  skeleton?: ReactNode;
  /** Replaces the default view for a deleted or private value. */
  unavailable?: ReactNode;
  children: (value: Value) => ReactNode;
}

/** The part of a page that depends on one value: a tab, a section, or the body below a header. */
export function LoaderPane<Value>({ loader, skeleton, unavailable, children }: Props<Value>) {
  const render = () => {
    const { state } = loader;
    if (state === 'loaded') return children(loader.value!);
    if (state === 'loading') return skeleton === undefined ? <LoadingRows /> : skeleton;
    if (state !== 'failed' && unavailable !== undefined) return unavailable;
    return (
      <View style={styles.message}>
        {state === 'failed' ? (
          <ErrorState onRetry={loader.load} />
        ) : state === 'private' ? (
          <PrivateState />
        ) : (
          <EmptyState picture={Images._404()} title={i18n.s('UnavailablePageSharedComponent:title')} />
        )}
      </View>
    );
  };
  return <Observer>{() => <>{render()}</>}</Observer>;
}

const styles = StyleSheet.create({ message: { flexGrow: 1, justifyContent: 'center' } });
