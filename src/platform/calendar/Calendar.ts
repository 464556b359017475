export interface DeviceCalendar {
  id: string;
  title: string;
  color?: string;
  allowsModifications: boolean;
}

export interface CalendarEvent {
  title: string;
  startDate: Date;
  endDate: Date;
  location: string;
  notes: string;
  url: string;
}

export type StoredEvent = CalendarEvent & { id: string };

export interface Calendar {
  isAllowed(): Promise<boolean>;
  /** Asks the person, unless they have answered before. */
  requestPermission(): Promise<boolean>;
  calendars(): Promise<DeviceCalendar[]>;
  eventsBetween(start: Date, end: Date): Promise<StoredEvent[]>;
  event(id: string): Promise<StoredEvent | null>;
  /** Changes the event of that id, or writes a new one: into the given calendar, else the device's first choice. */
  save(event: CalendarEvent & { id?: string }, calendarId?: string): Promise<string>;
  remove(id: string): Promise<void>;
}
