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
  /** Whether a saved event is only a downloaded file, which the user has yet to open. */
  readonly savesFiles: boolean;
  isAllowed(): Promise<boolean>;
  /** Prompts the user, unless they have already granted or denied it. */
  requestPermission(): Promise<boolean>;
  calendars(): Promise<DeviceCalendar[]>;
  eventsBetween(start: Date, end: Date): Promise<StoredEvent[]>;
  event(id: string): Promise<StoredEvent | null>;
  /** False if the event is gone, or has changed and the platform can't update it. It is then forgotten. */
  update(event: StoredEvent): Promise<boolean>;
  /** Updates the event with this id, or creates one in the given calendar or else the device's default. */
  save(event: CalendarEvent & { id?: string }, calendarId?: string): Promise<string>;
  remove(id: string): Promise<void>;
}
