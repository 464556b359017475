import { Observer } from 'mobx-react-lite';
import { Component, type ReactNode } from 'react';
import { Crashes } from '~/common/crashes';
import { Storage } from '~/common/storage';
import { Timings } from '~/common/timings';
import { TransitionConfig } from '~/common/transitions';
import stores from '~/stores';

/**
 * The base of every view. The template is drawn inside an observer, so that a view redraws with what it reads,
 * whether React mounts it as an element or navigation builds it first and a stack draws it later.
 *
 * A template calls no hooks: it is not a component of its own. A small function component inside it may.
 */
export class BaseComponent<P extends object = object, V extends object = object> extends Component<P> {
  readonly stores = stores;
  readonly storage = Storage;
  /** The app-bus event this view listens to while it is mounted. */
  appBusKey: string | null = null;
  onBusMessage: (payload?: any) => Promise<void> | void = () => {};
  /** The class name is gone in the released bundle, so a view whose timing matters names itself. */
  componentName = this.constructor.name;

  /** How the view enters and leaves when navigation shows it. */
  transitionIn = new TransitionConfig();
  transitionOut = new TransitionConfig();

  private mounted = false;
  private listening: string | null = null;

  template(_props: P & V, _viewProps: V): ReactNode {
    return null;
  }

  /** Worked out at every draw: it may read `props`, which a cached value would not notice changing. */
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
    this.stores.states.app.bus.on(this.listening, this.hear);
  }

  override componentWillUnmount(): void {
    this.mounted = false;
    void this.destroy();
    if (this.listening) this.stores.states.app.bus.off(this.listening, this.hear);
  }

  override render(): ReactNode {
    return <Observer>{this.draw}</Observer>;
  }

  private readonly hear = (payload?: unknown) => this.onBusMessage(payload);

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
