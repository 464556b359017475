import { download } from '../browser/download';
import { keyValue } from '../key-value/index.web';
import type { Calendar, StoredEvent } from './Calendar';
import { calendarFile } from './calendarFile';

export type { Calendar, CalendarEvent, DeviceCalendar, StoredEvent } from './Calendar';

const KEY = 'CALENDAR_EVENTS';

/**
 * Browsers cannot write to a calendar, so a new event is downloaded as an iCalendar file. Downloaded events
 * are stored, so that the app knows which meets have been added.
 */
function offered(): StoredEvent[] {
  const events = JSON.parse(keyValue.read(KEY) ?? '[]') as StoredEvent[];
  return events.map((event) => ({
    ...event,
    startDate: new Date(event.startDate),
    endDate: new Date(event.endDate),
  }));
}

const remember = (events: StoredEvent[]) => keyValue.write(KEY, JSON.stringify(events));

const offer = (event: StoredEvent) =>
  download(new Blob([calendarFile(event)], { type: 'text/calendar' }), `${event.title}.ics`);

const timeAndPlace = ({ startDate, endDate, location }: StoredEvent) =>
  JSON.stringify([startDate, endDate, location]);

export const calendar: Calendar = {
  savesFiles: true,
  isAllowed: async () => true,
  requestPermission: async () => true,
  calendars: async () => [{ id: 'file', title: 'iCalendar (.ics)', allowsModifications: true }],
  eventsBetween: async (start, end) =>
    offered().filter((event) => event.startDate < end && event.endDate > start),
  event: async (id) => offered().find((event) => event.id === id) ?? null,
  async update(event) {
    const held = await calendar.event(event.id);
    const isCurrent = held !== null && timeAndPlace(held) === timeAndPlace(event);
    // A new download would be needed, so the app offers to add the event again.
    if (!isCurrent) await calendar.remove(event.id);
    return isCurrent;
  },
  async save({ id = '', ...event }) {
    if (await calendar.update({ id, ...event })) return id;
    const stored = { ...event, id: event.url };
    remember([...offered().filter((other) => other.id !== stored.id), stored]);
    offer(stored);
    return stored.id;
  },
  remove: async (id) => remember(offered().filter((event) => event.id !== id)),
};
