import { Component, type PropsWithChildren } from 'react';
import { Crashes } from '~/common/crashes';
import { ErrorOverlay } from './ErrorOverlay';

/** When a view throws while it draws, nothing of the tree can be trusted: a page that leads out takes its place. */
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
