import { Observer } from 'mobx-react-lite';
import { Component, type ReactNode } from 'react';
import { Crashes } from '~/common/crashes';
import { Storage } from '~/common/storage';
import { Timings } from '~/common/timings';
import { TransitionConfig } from '~/common/transitions';
import stores from '~/stores';

/**
 * The base class of every view. The template renders inside a MobX observer, so the view re-renders when the
 * state it reads changes, whether React mounts it as an element or navigation constructs it for a stack to
 * render later.
 *
 * A template is not a component, so it must not call hooks. A function component inside it may.
 */
export class BaseComponent<P extends object = object, V extends object = object> extends Component<P> {
  readonly stores = stores;
  readonly storage = Storage;
  /** The app-bus event this view listens to while it is mounted. */
  appBusKey: string | null = null;
  onBusMessage: (payload?: any) => Promise<void> | void = () => {};
  /** Names the view in timings and crash reports. */
  componentName = this.constructor.name;

  /** The enter and exit transitions that navigation plays. */
  transitionIn = new TransitionConfig();
  transitionOut = new TransitionConfig();

  private mounted = false;
  private listening: string | null = null;

  template(_props: P & V, _viewProps: V): ReactNode {
    return null;
  }

  /** Not memoised: it may read `props`, whose changes a cached value would miss. */
  get viewProps(): V {
    return {} as V;
  }

  async init(): Promise<void> {}
  async onActive(): Promise<void> {}
  async destroy(): Promise<void> {}

  override async componentDidMount(): Promise<void> {
    this.mounted = true;
    await this.init();
    if (!this.appBusKey || !this.mounted) return;
    this.listening = this.appBusKey;
    this.stores.states.app.bus.on(this.listening, this.busListener);
  }

  override componentWillUnmount(): void {
    this.mounted = false;
    void this.destroy();
    if (this.listening) this.stores.states.app.bus.off(this.listening, this.busListener);
  }

  override render(): ReactNode {
    return <Observer>{this.draw}</Observer>;
  }

  private readonly busListener = (payload?: unknown) => this.onBusMessage(payload);

  private readonly draw = () => {
    const label = `component.${this.componentName || 'unknown'}.render`;
    const end = Timings.mark(label);
    Crashes.leaveBreadcrumb(label);
    const viewProps = this.viewProps;
    const tree = this.template({ ...viewProps, ...this.props }, viewProps);
    end();
    return <>{tree}</>;
  };
}
