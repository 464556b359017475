import { action, actionBound, observable, reaction } from 'mobx';
import { type Connection, networkState } from '~/platform/network-state';
import { Configuration } from '../configuration';
import { timeout } from '../utilities';

/** A phone that wakes up needs a moment to find its network again. */
const RECONNECT_DELAY = 2000;
const PROBE_TIMEOUT = 15_000;
const PROBE_AGAIN = { reachable: 60_000, unreachable: 5000 };

/** Tracks whether a network is connected, and whether our back end is reachable through it. */
export class DeviceNetwork {
  @observable accessor connectionType = 'none';
  @observable accessor hasNetwork = true;
  /** Null while unknown. */
  @observable accessor internetReachable: boolean | null = true;

  private stopListening?: () => void;
  private probes = 0;
  private nextProbe?: ReturnType<typeof setTimeout>;

  init(): void {
    this.stopListening?.();
    this.stopListening = networkState.listen(this.onConnectionChange);
    void this.sync();
  }

  /** Calls `act` whenever the connection returns, until the result is called. */
  onReconnect(act: () => void): () => void {
    return reaction(
      () => this.internetReachable === true,
      (isOnline) => isOnline && act(),
    );
  }

  async sync(): Promise<void> {
    await timeout(RECONNECT_DELAY);
    this.onConnectionChange(await networkState.read());
  }

  @actionBound
  private onConnectionChange({ type, isConnected }: Connection): void {
    this.connectionType = type;
    this.hasNetwork = isConnected;
    if (!isConnected) this.internetReachable = false;
    else this.internetReachable ||= null;
    void this.probe();
  }

  private probe = async (): Promise<void> => {
    clearTimeout(this.nextProbe);
    const probe = (this.probes += 1);
    if (!this.hasNetwork) return;
    const answers = await serviceAnswers();
    // The connection changed during the probe, so its result is stale.
    if (probe !== this.probes) return;
    this.setReachable(answers);
    this.nextProbe = setTimeout(this.probe, answers ? PROBE_AGAIN.reachable : PROBE_AGAIN.unreachable);
  };

  @action
  private setReachable(isReachable: boolean): void {
    this.internetReachable = isReachable;
  }
}

/** Only 200 counts, because a captive portal responds too. */
async function serviceAnswers(): Promise<boolean> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), PROBE_TIMEOUT);
  try {
    const reply = await fetch(Configuration.settings.API_BASE_URL, {
      cache: 'no-store',
      redirect: 'manual',
      signal: abort.signal,
    });
    return reply.status === 200 && !reply.redirected;
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}

export const Network = new DeviceNetwork();
