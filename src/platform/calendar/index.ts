/*
 * Reads and writes events in the phone's own calendars through `expo-calendar`. `write` and `read`
 * convert between the app's events and the phone's, and `find` looks up the phone's event for the
 * methods that take an id. Nothing is stored here, so the phone's calendar is the only record of
 * what was saved.
 */
import { Platform } from 'react-native';
import type { Calendar, CalendarEvent, StoredEvent } from './Calendar';

export type { Calendar, CalendarEvent, DeviceCalendar, StoredEvent } from './Calendar';

/**
 * Imported on demand. Later calls get the same module.
 */
const load = () => import('expo-calendar');
type PhoneEvent = InstanceType<Awaited<ReturnType<typeof load>>['ExpoCalendarEvent']>;

/** Android's events have no URL field, so the link goes at the start of the notes. */
const write = ({ title, startDate, endDate, location, notes, url }: CalendarEvent) => ({
  title,
  startDate,
  endDate,
  location,
  ...(Platform.OS === 'android' ? { notes: `${url}\n\n${notes}` } : { notes, url }),
});

const read = ({ id, title, startDate, endDate, location, notes, url }: PhoneEvent): StoredEvent => ({
  id,
  title,
  startDate: new Date(startDate),
  endDate: new Date(endDate),
  location: location ?? '',
  notes: notes ?? '',
  url: url ?? '',
});

async function find(id: string): Promise<PhoneEvent | null> {
  const { ExpoCalendarEvent } = await load();
  // The user may have deleted it in the calendar app.
  return ExpoCalendarEvent.get(id).catch(() => null);
}

/**
 * Picks the calendar for a new event. Without an id, iOS names its default and Android's primary
 * calendar is sought. If the wished calendar is missing or read-only, the first writable one is
 * taken instead.
 */
async function chooseCalendar(id?: string) {
  const { EntityTypes, getCalendars, getDefaultCalendarSync } = await load();
  if (!id && Platform.OS === 'ios') return getDefaultCalendarSync();
  const writable = (await getCalendars(EntityTypes.EVENT)).filter((calendar) => calendar.allowsModifications);
  const wished = (calendar: (typeof writable)[number]) => (id ? calendar.id === id : calendar.isPrimary);
  const chosen = writable.find(wished) ?? writable[0];
  if (!chosen) throw new Error('No calendar can be written to');
  return chosen;
}

export const calendar: Calendar = {
  savesFiles: false,
  isAllowed: async () => (await (await load()).getCalendarPermissions()).granted,
  requestPermission: async () => (await (await load()).requestCalendarPermissions()).granted,
  async calendars() {
    const { EntityTypes, getCalendars } = await load();
    return getCalendars(EntityTypes.EVENT);
  },
  async eventsBetween(start, end) {
    const { EntityTypes, getCalendars, listEvents } = await load();
    return (await listEvents(await getCalendars(EntityTypes.EVENT), start, end)).map(read);
  },
  async event(id) {
    const found = await find(id);
    return found && read(found);
  },
  async update({ id, ...event }) {
    const held = await find(id);
    await held?.update(write(event));
    // A phone can apply any change, so false only means that the event is gone.
    return held !== null;
  },
  async save({ id, ...event }, calendarId) {
    // If the user has deleted the event, a new one is created, and the returned id then differs
    // from the given one.
    if (id && (await calendar.update({ id, ...event }))) return id;
    return (await (await chooseCalendar(calendarId)).createEvent(write(event))).id;
  },
  async remove(id) {
    await (await find(id))?.delete();
  },
};
