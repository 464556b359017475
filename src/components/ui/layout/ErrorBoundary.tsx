import { Component, type PropsWithChildren } from 'react';
import { Crashes } from '~/common/crashes';
import { ErrorOverlay } from './ErrorOverlay';

/** Replaces the whole tree with a recovery page when a view throws during render. */
export class ErrorBoundary extends Component<PropsWithChildren, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch(error: unknown) {
    Crashes.record(error);
  }

  override render() {
    return this.state.isBroken ? <ErrorOverlay /> : this.props.children;
  }
}
