/*
 * Tests how `DeviceNotifications` passes notices between the platform and the app's hooks. The
 * platform is replaced by `mockNotices`, whose `listen` captures the handler, so `push` can
 * deliver a notice as the system would. Most tests call `start`, then `install` the hooks, then
 * trigger something and check the calls. The two steps are separate so that a notice can also
 * arrive in between.
 */
import type { DeliveredNotice, IncomingNotice, Notices } from '~/platform/notices/Notices';
import { DeviceNotifications } from './Notifications';

/**
 * Null stands for a platform that can't list its delivered notifications.
 */
let mockDelivered: DeliveredNotice[] | null = [];
let mockOnNotice: (notice: IncomingNotice) => void;
const mockNotices = {
  systemShowsPushes: false as boolean,
  listen: async (onNotice) => void (mockOnNotice = onNotice),
  takeLaunchNotification: () => ({ uri: '/opened' }),
  isAllowed: async () => false,
  canRequestPermission: async () => false,
  requestPermission: jest.fn(async () => false),
  register: jest.fn(async () => 'token'),
  unregister: async () => {},
  show: jest.fn(async () => {}),
  delivered: async () => mockDelivered,
  remove: jest.fn(async () => {}),
  removeAll: jest.fn(async () => {}),
  setBadge: jest.fn(async () => {}),
} satisfies Notices;
let mockPhase = 'active';

jest.mock('~/platform/notices', () => ({
  // A getter, because Jest moves `jest.mock` above the declaration of `mockNotices`, which must
  // not be read before it is initialised.
  get notices() {
    return mockNotices;
  },
}));
jest.mock('~/platform/app-state', () => ({ appState: { current: () => mockPhase } }));

const hooks = {
  onRegister: jest.fn(),
  onReceived: jest.fn(),
  onTapped: jest.fn(),
  shouldPresent: jest.fn(() => true),
};

async function start() {
  const notifications = new DeviceNotifications();
  await notifications.init();
  return notifications;
}

const install = (notifications: DeviceNotifications) =>
  notifications.setHooks(hooks.onRegister, hooks.onReceived, hooks.onTapped, hooks.shouldPresent);

/**
 * Copies `data`, so that changes made by the handler don't leak into the test's own object.
 */
const push = (data: object, tapped = false) => mockOnNotice({ data: { ...data }, tapped, finish: () => {} });

beforeEach(() => {
  // Resets the recorded calls but keeps the default implementations.
  jest.clearAllMocks();
  mockPhase = 'active';
  mockNotices.systemShowsPushes = false;
});

describe('an incoming notification', () => {
  // The badge is text here, and must reach `setBadge` as a number.
  const data = { zm_title: 'Tennis', zm_body: 'at six', zm_context: 'meet.5', badge: '7' };

  test('is shown locally if the hook allows it, and the local copy is not handled as a new one', async () => {
    install(await start());
    push(data);
    expect(hooks.onReceived).toHaveBeenCalledTimes(1);
    const shown = { title: 'Tennis', body: 'at six', context: 'meet.5' };
    expect(mockNotices.show).toHaveBeenCalledWith(expect.objectContaining(shown));
    expect(mockNotices.setBadge).toHaveBeenCalledWith(7);

    // Takes the data that was attached to the local copy, to play it back as if the platform had
    // reported it.
    const copy = (mockNotices.show.mock.calls as unknown as [{ data: object }][])[0]![0].data;
    push(copy);
    // Still one call: handling the copy as new would show yet another copy, without end.
    expect(hooks.onReceived).toHaveBeenCalledTimes(1);
    // A tap on the copy does count, and brings back the original fields with `is_local` set.
    push(copy, true);
    expect(hooks.onTapped).toHaveBeenCalledWith(expect.objectContaining({ ...data, is_local: true }));
  });

  test('is not shown again when the system displays it in the background', async () => {
    install(await start());
    // Both conditions matter: the system shows pushes itself, and the app is in the background.
    // The hook still hears of the notice.
    mockNotices.systemShowsPushes = true;
    mockPhase = 'background';
    push(data);
    expect(hooks.onReceived).toHaveBeenCalled();
    expect(mockNotices.show).not.toHaveBeenCalled();
  });

  test('is queued until the hooks are set', async () => {
    const notifications = await start();
    // No hooks exist yet, so the notice has to wait for `install`.
    push(data);
    install(notifications);
    expect(mockNotices.show).toHaveBeenCalledTimes(1);
  });
});

test('the tap that launched the app is handled on request', async () => {
  const notifications = await start();
  install(notifications);
  // Setting the hooks must not handle the launch tap by itself.
  expect(hooks.onTapped).not.toHaveBeenCalled();
  notifications.popInitialNotification();
  expect(hooks.onTapped).toHaveBeenCalledWith({ uri: '/opened', is_local: false });
});

test('registers for pushes even if permission is denied, and tolerates a failing push service', async () => {
  const notifications = await start();
  install(notifications);
  // The mock neither has permission nor can ask for it, yet a token is still expected.
  await notifications.requestPermissions();
  expect(hooks.onRegister).toHaveBeenCalledWith({ token: 'token' });
  mockNotices.register.mockRejectedValueOnce(new Error('offline'));
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  await notifications.requestPermissions();
  // This registration never settles, so the test passes only if `requestPermissions` doesn't wait
  // for it forever.
  mockNotices.register.mockReturnValueOnce(new Promise(() => {}));
  await notifications.requestPermissions();
  // The failed and the hanging attempt add no call to the first.
  expect(hooks.onRegister).toHaveBeenCalledTimes(1);
});

test('clearing a context removes only its own notifications', async () => {
  const notifications = await start();
  // 'meet.57' starts with 'meet.5', which would expose a comparison by prefix.
  mockDelivered = [{ id: 'a', context: 'meet.5' }, { id: 'b', context: 'meet.57' }, { id: 'c' }];
  await notifications.clearNotifications('meet.5');
  expect(mockNotices.remove).toHaveBeenLastCalledWith(['a']);
  await notifications.clearNotifications();
  // Without an argument, only notifications that have no context are removed.
  expect(mockNotices.remove).toHaveBeenLastCalledWith(['c']);
  await notifications.clearNotifications('meet.9');
  // Nothing matches 'meet.9', so `remove` isn't called a third time.
  expect(mockNotices.remove).toHaveBeenCalledTimes(2);

  mockDelivered = null;
  await notifications.clearNotifications('meet.5');
  // When the delivered ones can't be listed, everything is removed, even though a context was
  // given.
  expect(mockNotices.removeAll).toHaveBeenCalled();
});

// Text is converted, and a missing or non-numeric value becomes 0, but a negative number passes
// through unchanged.
test.each([
  ['7', 7],
  [undefined, 0],
  ['many', 0],
  [-1, -1],
])('the badge of %p is %p', async (value, shown) => {
  (await start()).setBadgeNumber(value);
  expect(mockNotices.setBadge).toHaveBeenCalledWith(shown);
});
