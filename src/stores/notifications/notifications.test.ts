import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { eventually } from '../../../test/app';
import { type Device, openDevice } from '../../../test/devices';
import { openApp } from '../../../test/openApp';
import { type BackEnd, startBackEnd } from '../../../test/server';

describe('with the back end', () => {
  let server: BackEnd;
  let phone: Device;
  let tablet: Device;
  let friend: Device;

  beforeAll(async () => {
    server = await startBackEnd();
    const ana = await server.newPlayer();
    phone = await openDevice(server, ana);
    tablet = await openDevice(server, ana);
    friend = await openDevice(server);
  });
  afterAll(async () => {
    await Promise.all([phone?.close(), tablet?.close(), friend?.close()]);
    await server.stop();
  });

  const list = ({ states }: Device) => states.notifications.notifications;

  test('read marks sync between devices, and obsolete notifications are removed from both', async () => {
    const { meets } = friend.services;
    const draft = meets.generateNewMeet();
    Object.assign(draft, { startDateTime: Math.floor(Date.now() / 1000) + 86_400, name: 'Doubles' });
    const { id } = (await meets.meet.saveMeet(draft)).body;
    const invitation = { refType: MeetParticipantType.User, refId: phone.userId };
    await meets.participant.addParticipant({
      meetId: id,
      status: MeetParticipantStatus.Invited,
      ...invitation,
    });
    await phone.services.notifications.getNotifications();
    const [notice] = list(phone);
    expect(notice).toMatchObject({ read: false, referenceType: 4, referenceId: String(id) });
    expect(notice!.reference).toBeNull();
    await phone.services.meets.loadMeetById(id);
    expect(notice!.reference).toBe(phone.states.meets.getByMeetId(id));

    await phone.services.notifications.setNotificationsRead([notice!.id]);
    await tablet.services.notifications.getNotifications();
    expect([notice!.read, list(tablet).map(({ read }) => read)]).toEqual([true, [true]]);

    await meets.meet.deleteMeet(id);
    await eventually(() => !list(phone).length && !list(tablet).length);
  });
});

describe('a push notification', () => {
  const open = (...uris: string[]) => {
    const app = openApp();
    const show = (uri: string) => (app.states.navigation.overlays = [{ route: { uri } } as never]);
    for (const uri of uris) show(uri);
    return { ...app, show, notifications: app.services.notifications };
  };

  test('opens its pages in order, once, and is then marked as read', async () => {
    const { notifications, pages, sent } = open('/screens/home');
    const notice = { uri: '/overlays/clubs/4;/overlays/meet-detail/5;', id: 'n1' };
    await Promise.all([
      notifications.onNotificationTapped(notice),
      notifications.onNotificationTapped(notice),
    ]);
    expect(pages.map(({ uri }) => uri)).toEqual(['/overlays/clubs/4', '/overlays/meet-detail/5']);
    expect(sent.map(({ body }) => body)).toEqual([{ notification_ids: ['n1'] }]);
  });

  test.each([
    ['/overlays/meet-detail/5/chat', 0],
    ['/overlays/meet-detail/57', 1],
  ])('does nothing when its page is open: %s', async (uri, opened) => {
    const { notifications, pages, sent } = open(uri);
    await notifications.onNotificationTapped({ uri: '/overlays/meet-detail/5', id: 'n1' });
    expect([pages.length, sent.length]).toEqual([opened, opened]);
  });

  test('closes an open menu, and selects the tab of its page if that is open', async () => {
    const { notifications, services, states } = open('/overlays/meet-detail/5/chat');
    const { AppRoutes } = require('~/navigation/routes') as typeof import('~/navigation/routes');
    services.navigation.setRoutes(AppRoutes);
    const hide = jest.fn();
    services.app.ui.setActionSheetRef({ show() {}, hide });
    const page = states.navigation.top!;
    page.selectedTab = 'detail';
    await notifications.onNotificationTapped({ uri: '/overlays/meet-detail/5' });
    expect(page.selectedTab).toBe('detail');
    await notifications.onNotificationTapped({ uri: '/overlays/meet-detail/5/chat' });
    expect(page.selectedTab).toBe('chat');
    expect(hide).toHaveBeenCalled();
  });

  test('is not shown while the user is viewing its subject', () => {
    const { notifications, states, show } = open('/overlays/meet-detail/5/chat');
    const chat = { uri: '/overlays/meet-detail/5/chat', uri_reference: '/overlays/meet-detail/5/chat' };
    const isShown = () => notifications.shouldPresentNotification(chat);
    expect([isShown(), notifications.shouldPresentNotification({ uri: '/x' })]).toEqual([false, true]);
    expect(notifications.shouldPresentNotification({ uri: chat.uri })).toBe(false);
    states.app.appState = 'background';
    expect(isShown()).toBe(true);
    states.app.appState = 'active';
    show('/overlays/meet-detail/57/chat');
    expect(isShown()).toBe(true);
    const leave = states.app.bus.on('channels.7.message', () => {});
    expect([7, 8].map((channel_id) => notifications.shouldPresentNotification({ channel_id }))).toEqual([
      false,
      true,
    ]);
    leave();
  });

  test('runs its background task', async () => {
    const { notifications, sent } = open('/screens/home');
    const finish = jest.fn();
    notifications.onNotificationReceived({ task: 'load_channel', channel_id: 42 }, finish);
    notifications.onNotificationReceived({}, finish);
    expect(finish.mock.calls).toEqual([[0], [1]]);
    const calls = sent.map(({ call }) => call);
    // The list is requested once: the second request is throttled.
    expect(calls).toEqual(['GET /channels/42', 'GET /notifications']);
  });
});
