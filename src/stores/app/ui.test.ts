/*
 * Checks the calendar and geolocation services of a launched app, with a fake in place of the
 * platform's calendar. All the tests share one app, and `shown` stands in for the message widget.
 * Only `shown` is reset between tests: the fake's behavior, its events and the stored settings
 * carry over, so the order of the steps matters.
 */
import { MeetStatus } from 'contract';
import type { Stores } from '~/stores';
import { device, launch, quit } from '../../../test/app';

let app: Stores;
const shown = jest.fn();
const events: { id: string; url: string; notes: string; startDate: Date }[] = [];
const calendar = {
  savesFiles: false,
  isAllowed: jest.fn(async () => true),
  requestPermission: jest.fn(async () => false),
  // The range includes its start but not its end.
  eventsBetween: async (from: Date, to: Date) =>
    events.filter(({ startDate }) => startDate >= from && startDate < to),
  save: jest.fn(async (event: { id?: string }) => event.id ?? 'new'),
  update: jest.fn(async () => true),
  remove: jest.fn(),
};
/**
 * Starts on 5 January 2026 at 18:00 UTC, in seconds, and lasts 5400 seconds, so it ends at 19:30.
 */
const meet = {
  name: 'Monday doubles',
  referenceCode: 'AB1',
  startDateTime: Date.UTC(2026, 0, 5, 18) / 1000,
  duration: 5400,
  location: { name: 'Court 5', address: 'District 1' },
  calendarEventId: null as string | null,
};

beforeAll(async () => {
  // `doMock` isn't hoisted and affects only modules loaded later, so it has to come before the
  // launch.
  jest.doMock('~/platform/calendar', () => ({ calendar }));
  app = await launch();
  app.states.app.variables = { WWW_ROOT: 'https://zumaro.example' };
  app.services.app.ui.setIndicatorRef({ alertMessage: shown, onRemove() {} });
});
beforeEach(() => shown.mockReset());
afterAll(quit);

test('a meet gets one event in the chosen calendar, which later saves change', async () => {
  const { calendar: services, ui } = app.services.app;
  const ask = jest.fn();
  ui.setPromptRef({ show: ask });
  // No calendar has been chosen yet, so the user is asked and nothing is saved.
  expect(await services.saveMeetCalendarEvent(meet)).toBeNull();
  expect([ask.mock.calls.length, calendar.save.mock.calls.length]).toEqual([1, 0]);

  // The inner quotes belong to the value, as the storage holds JSON.
  device.set('zumaro:DEFAULT_CALENDAR_STORAGE_KEY', '"mine"');
  await services.saveMeetCalendarEvent(meet);
  expect(calendar.save).toHaveBeenCalledWith(
    expect.objectContaining({
      location: 'Court 5\nDistrict 1',
      endDate: new Date('2026-01-05T19:30:00Z'),
      url: 'https://zumaro.example/m/AB1',
    }),
    'mine',
  );
  // When the platform saves files, the user still has to open one, so the message differs and
  // stays for 5000 ms.
  calendar.savesFiles = true;
  await services.saveMeetCalendarEvent(meet);
  expect(shown.mock.calls.map(([text, , duration]) => [text, duration])).toEqual([
    ['Added to your calendar', undefined],
    ['Open the downloaded file to add it to your calendar.', 5000],
  ]);
  // Without a known id, the service has to find the event in the calendar itself.
  meet.calendarEventId = null;
  // A golfer with a late tee time.
  const ownStartDateTime = meet.startDateTime + 4500;
  // The event has no URL of its own, only the meet's link in its notes, and has to be recognized
  // by that. It starts 4500 seconds after the meet, at 19:15, so the search has to go by the
  // player's own time.
  events.push({
    id: 'held',
    url: '',
    notes: 'https://zumaro.example/m/AB1\n\nBring balls',
    startDate: new Date(ownStartDateTime * 1000),
  });
  // The fake returns the id that it is given, so `held` proves that the existing event was changed
  // and no second one added.
  expect(await services.saveMeetCalendarEvent({ ...meet, ownStartDateTime }, false)).toBe('held');
  expect(calendar.save).toHaveBeenLastCalledWith(
    expect.objectContaining({ startDate: new Date('2026-01-05T19:15:00Z') }),
    'mine',
  );

  calendar.isAllowed.mockResolvedValue(false);
  expect(await services.saveMeetCalendarEvent(meet)).toBeNull();
  expect(shown.mock.lastCall?.[3]).toBe('error');
});

test('an event follows its meet, until it is deleted or the meet is canceled', async () => {
  const { calendar: services } = app.services.app;
  const added = { ...meet, calendarEventId: 'mine' as string | null, status: MeetStatus.Active };
  // An hour later: 18:00 becomes 19:00.
  const moved = { ...added, startDateTime: meet.startDateTime + 3600 };
  await services.followMeet(moved);
  const startDate = new Date('2026-01-05T19:00:00Z');
  expect(calendar.update).toHaveBeenLastCalledWith(expect.objectContaining({ id: 'mine', startDate }));
  expect(moved.calendarEventId).toBe('mine');

  // False stands for an event that is no longer in the calendar. The meet then has to forget the
  // id.
  calendar.update.mockResolvedValue(false);
  await services.followMeet(moved);
  expect(moved.calendarEventId).toBeNull();

  const canceled = { ...added, status: MeetStatus.Cancelled };
  await services.followMeet(canceled);
  expect([calendar.remove.mock.lastCall, canceled.calendarEventId]).toEqual([['mine'], null]);
  // Following a meet happens silently in all three cases.
  expect(shown).not.toHaveBeenCalled();
});

test('reading the position is retried once, unless permission is denied', async () => {
  // Required after the launch, so that the spies act on the modules that the app itself uses.
  const { Geolocation } = require('~/common/device') as typeof import('~/common/device');
  const { PositionError, PositionFailure } =
    require('~/platform/position') as typeof import('~/platform/position');
  const { ui } = app.services.app;
  const read = jest.spyOn(Geolocation, 'getPosition');
  jest.spyOn(Geolocation, 'requestAuthorization').mockResolvedValue();

  // A refusal won't change on a second attempt, so the position is read once only.
  read.mockRejectedValue(new PositionError(PositionFailure.Refused));
  expect([await ui.fetchGeolocationCoords(), read.mock.calls.length]).toEqual([false, 1]);
  // The first read times out and the second succeeds, also setting `currentCoords` as part of the
  // imitation.
  read.mockRejectedValueOnce(new PositionError(PositionFailure.TimedOut)).mockImplementationOnce(async () => {
    Geolocation.currentCoords = { latitude: 10.8, longitude: 106.7 };
    return Geolocation.currentCoords;
  });
  // The count of messages covers both calls, so the timeout that was retried with success adds
  // none to the refusal's.
  expect([await ui.fetchGeolocationCoords(), shown.mock.calls.length]).toEqual([true, 1]);
  await ui.toggleGeolocation(false);
  expect(app.states.app.ui.locationAware).toBe(false);
});
