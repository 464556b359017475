/*
 * Links a meet to an event in the device's calendar through `calendarEventId`, which is stored on
 * the meet object passed in and saved with the offline copy of the meets. If the id is unknown,
 * the event is found by the meet's web link, which each event built here carries. Calendar errors
 * are logged rather than thrown, and `notify` decides whether the user sees a message.
 */
import { MeetStatus } from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { calendar, type CalendarEvent, type DeviceCalendar, type StoredEvent } from '~/platform/calendar';
import { BaseService } from '../base';

/** The fields of a meet that a calendar event needs. */
interface CalendarMeet {
  name: string;
  referenceCode: string;
  notes?: string | null;
  /** Unix seconds. */
  startDateTime: number;
  /** A golfer's tee time. */
  ownStartDateTime?: number;
  duration: number;
  location?: { name?: string | null; address?: string | null } | null;
  calendarEventId: string | null;
}

/**
 * `Date` counts milliseconds, so 1000 seconds become 1000000.
 */
const dateOf = (seconds: number) => new Date(seconds * 1000);

/** Keeps the user's meets in the device's calendar. */
export class AppCalendarServices extends BaseService {
  findCalendar(): Promise<DeviceCalendar[]> {
    return calendar.calendars();
  }

  async checkPermissions(notify = true, request = true): Promise<boolean> {
    try {
      if (await calendar.isAllowed()) return true;
      // Leaves before the message below, so a caller that does not request permission shows none,
      // whatever `notify` says.
      if (!request) return false;
      if (await calendar.requestPermission()) return true;
    } catch (error) {
      Logger.warn('CALENDAR', error);
    }
    // Reached after a refusal and also after an error in the calendar itself.
    if (notify) this.services.app.ui.indicateError(i18n.s('common:calendar.unauthorized'));
    return false;
  }

  /** Finds the meet's event by its link, even if the user or another device created it. */
  async syncMeetCalendarEvent(meet: CalendarMeet): Promise<void> {
    const link = this.linkOf(meet);
    try {
      const { startDateTime, duration } = meet;
      const events = await calendar.eventsBetween(dateOf(startDateTime), dateOf(startDateTime + duration));
      // The link may also stand in the event's notes instead of its URL field.
      const found = events.find(({ url, notes }) => url === link || notes.includes(link));
      if (!found) return;
      meet.calendarEventId = found.id;
      void this.states.meets.offlineSave();
    } catch (error) {
      Logger.warn('CALENDAR', error);
    }
  }

  /** With `notify` false, shows no message and falls back to the device's default calendar. */
  async saveMeetCalendarEvent(meet: CalendarMeet, notify = true): Promise<string | null> {
    const calendarId = Storage.locals.peek<string>(LocalsStorageKeys.CalendarId);
    // Nothing is saved in this case: the user is asked to choose a calendar and has to save again
    // afterwards.
    if (!calendarId && notify) {
      this.offerConfiguration();
      return null;
    }
    // Must come before the event is built, so that the id of an existing event is passed to the
    // save.
    await this.syncMeetCalendarEvent(meet);
    const event = { ...this.eventOf(meet), id: meet.calendarEventId ?? undefined };
    meet.calendarEventId = await this.saveEvent(event, calendarId ?? undefined, notify);
    void this.states.meets.offlineSave();
    return meet.calendarEventId;
  }

  /** Keeps the event in step with its meet, and removes that of a canceled one. Shows no message. */
  async followMeet(meet: CalendarMeet & { status: MeetStatus }): Promise<void> {
    const id = meet.calendarEventId;
    // Only follows an event that is already linked, and never creates one.
    if (!id) return;
    if (meet.status === MeetStatus.Cancelled) return this.removeMeetCalendarEvent(meet, false);
    try {
      if (await calendar.update({ ...this.eventOf(meet), id })) return;
      // The update found nothing to change, so the link is dropped. An error, in contrast, keeps
      // the id for a later attempt.
      meet.calendarEventId = null;
      void this.states.meets.offlineSave();
    } catch (error) {
      Logger.warn('CALENDAR', error);
    }
  }

  async removeMeetCalendarEvent(meet: CalendarMeet, notify = true): Promise<void> {
    if (meet.calendarEventId) await this.removeEvent(meet.calendarEventId, notify);
    meet.calendarEventId = null;
    void this.states.meets.offlineSave();
  }

  async saveEvent(
    event: CalendarEvent & { id?: string },
    calendarId?: string,
    notify = true,
  ): Promise<string | null> {
    // A refusal has already shown its own message if `notify` is set.
    if (!(await this.checkPermissions(notify))) return null;
    const { ui } = this.services.app;
    try {
      const id = await calendar.save(event, calendarId);
      if (notify) ui.indicate(i18n.s(`common:calendar.${calendar.savesFiles ? 'downloaded' : 'success'}`));
      return id;
    } catch (error) {
      Logger.warn('CALENDAR', error);
      if (notify) ui.indicateError(i18n.s('common:calendar.fail'));
      return null;
    }
  }

  async removeEvent(id: string, notify = true): Promise<void> {
    try {
      await calendar.remove(id);
    } catch (error) {
      Logger.warn('CALENDAR', error);
      if (notify) this.services.app.ui.indicateError(i18n.s('common:calendar.unauthorized'));
    }
  }

  async getEventById(id: string): Promise<StoredEvent | null> {
    // Neither asks for permission nor shows a message, so without permission the result is simply
    // null.
    return (await this.checkPermissions(false, false)) ? calendar.event(id) : null;
  }

  /**
   * A golfer's tee time moves only the start. A meet at 1000 with a duration of 3600 and a tee
   * time of 1600 runs from 1600 to 4600. A missing name or address leaves no blank line in the
   * location.
   */
  private eventOf(meet: CalendarMeet): CalendarEvent {
    const { name, address } = meet.location ?? {};
    return {
      title: meet.name,
      startDate: dateOf(meet.ownStartDateTime ?? meet.startDateTime),
      endDate: dateOf(meet.startDateTime + meet.duration),
      location: [name, address].filter(Boolean).join('\n'),
      notes: meet.notes ?? '',
      url: this.linkOf(meet),
    };
  }

  /**
   * Serves as the event's identity. If its format changes, events saved with the old link are no
   * longer found by it.
   */
  private linkOf({ referenceCode }: CalendarMeet): string {
    return `${this.states.app.wwwRoot}/m/${referenceCode}`;
  }

  /**
   * Does not wait for the answer, so the save that led here has ended by the time the user
   * responds.
   */
  private offerConfiguration(): void {
    const configure = () => void this.services.navigation.post('/overlays/settings/manage-calendars-overlay');
    this.services.app.ui.prompt({
      body: i18n.s('calendars:not_configured'),
      buttons: [
        { key: 'dismiss', text: i18n.s('common:dismiss'), textColor: Colors.DARKGRAY },
        { key: 'configure', text: i18n.s('common:configure'), textColor: Colors.BLUE, action: configure },
      ],
    });
  }
}
