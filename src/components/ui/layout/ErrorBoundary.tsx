/*
 * Catches a render error below it, records it with `Crashes` and shows `fallback` instead. The
 * last children are kept in the state, so that new ones can be told from those that failed and get
 * a fresh try.
 */
import { Component, type ReactNode } from 'react';
import { Crashes } from '~/common/crashes';

interface Props {
  children: ReactNode;
  fallback: ReactNode;
}

interface State {
  children?: ReactNode;
  isBroken: boolean;
}

/** Reports an error that its children throw during render, and replaces them until they change. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = { isBroken: false };

  static getDerivedStateFromProps({ children }: Props, state: State): State | null {
    // Also runs after an error. The children are the same then, so null leaves `isBroken` set; a
    // different reference clears it.
    return children === state.children ? null : { children, isBroken: false };
  }

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch(error: unknown) {
    Crashes.record(error);
  }

  override render() {
    return this.state.isBroken ? this.props.fallback : this.props.children;
  }
}
