import { Observer } from 'mobx-react-lite';
import type { ComponentProps, ReactNode } from 'react';
import type { Loader } from '~/common/loading';
import { LoadFailedPage, PrivateScreen, UnavailablePageSharedComponent } from '~/components/pages';
import { LoadingPage } from './LoadingPage';

interface Props<Value> {
  loader: Loader<Value>;
  onBack: () => void;
  /** A whole page with its own back button. Plain rows by default. */
  skeleton?: ReactNode;
  /** What the page for a private value calls it. Without this, a private value shows as unavailable. */
  context?: ComponentProps<typeof PrivateScreen>['context'];
  children: (value: Value) => ReactNode;
}

/** A whole page that depends on one value. Every state has a way back. */
export function LoaderPage<Value>({ loader, onBack, skeleton, context, children }: Props<Value>) {
  const render = () => {
    const { state } = loader;
    if (state === 'loaded') return children(loader.value!);
    if (state === 'loading') return skeleton ?? <LoadingPage onBack={onBack} />;
    if (state === 'failed') return <LoadFailedPage onRetry={loader.load} onBack={onBack} />;
    if (state === 'private' && context) return <PrivateScreen context={context} onBack={onBack} />;
    return <UnavailablePageSharedComponent onBack={onBack} />;
  };
  return <Observer>{() => <>{render()}</>}</Observer>;
}
