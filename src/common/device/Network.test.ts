/*
 * Drives `DeviceNetwork` with a fake connection, a fake `fetch` as the probe and fake timers.
 * `change` plays the part of the system: it sets what `read` returns and then tells the listeners.
 */
import type { Connection } from '~/platform/network-state';
import { DeviceNetwork } from './Network';

let mockConnection: Connection = { type: 'wifi', isConnected: true };
const mockListeners = new Set<(connection: Connection) => void>();
jest.mock('~/platform/network-state', () => ({
  networkState: {
    read: async () => mockConnection,
    listen: (listener: (connection: Connection) => void) => {
      mockListeners.add(listener);
      return () => mockListeners.delete(listener);
    },
  },
}));

const probe = jest.fn<Promise<Partial<Response>>, []>();

function change(connection: Connection) {
  mockConnection = connection;
  for (const listener of mockListeners) listener(connection);
}

// The listeners are cleared before `change`, so that networks from earlier tests don't react to
// the reset.
beforeEach(() => {
  jest.useFakeTimers();
  mockListeners.clear();
  globalThis.fetch = probe as unknown as typeof fetch;
  change({ type: 'wifi', isConnected: true });
});
afterEach(() => jest.useRealTimers());

// Even 204, a success status, doesn't count as reachable.
test.each([
  [200, true],
  [204, false],
  [301, false],
])('a service that responds with %d is reachable: %s', async (status, isReachable) => {
  probe.mockResolvedValue({ status });
  const network = new DeviceNetwork();
  network.init();
  // `init` waits 2000 ms before it reads the connection and sends the first probe.
  await jest.advanceTimersByTimeAsync(2000);
  expect(network).toMatchObject({ hasNetwork: true, connectionType: 'wifi', internetReachable: isReachable });
});

test('detects that the service is back without a network change', async () => {
  probe.mockRejectedValue(new TypeError('refused'));
  const network = new DeviceNetwork();
  network.init();
  await jest.advanceTimersByTimeAsync(2000);
  expect(network.internetReachable).toBe(false);
  probe.mockResolvedValue({ status: 200 });
  // After a failed probe the next one follows in 5000 ms, with no event from the system.
  await jest.advanceTimersByTimeAsync(5000);
  expect(network.internetReachable).toBe(true);
});

test('ignores a late probe response after the connection is lost', async () => {
  let answer!: (reply: Partial<Response>) => void;
  probe.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const network = new DeviceNetwork();
  network.init();
  // A second `init` must replace the first listener, not add another.
  network.init();
  expect(mockListeners.size).toBe(1);
  change({ type: 'cellular', isConnected: true });
  // Going offline sends no probe, but still makes the pending one stale.
  change({ type: 'none', isConnected: false });
  answer({ status: 200 });
  // Lets the pending promises settle without reaching the delayed first read.
  await jest.advanceTimersByTimeAsync(0);
  expect(network).toMatchObject({ hasNetwork: false, internetReachable: false });
  change({ type: 'wifi', isConnected: true });
  // A new connection is unknown until its own probe has answered, so false becomes null.
  expect(network.internetReachable).toBeNull();
});
