import type { NotificationRecord } from 'contract';
import { observableRef, runInAction } from 'mobx';
import { time } from '~/common/timings';
import { BaseState } from '../base';
import { Notification } from './Notification';

/** The user's notifications. They are not saved offline. */
export class NotificationsState extends BaseState {
  /** Newest first; the array is replaced on every change. */
  @observableRef accessor notifications: readonly Notification[] = [];

  /** Adds those that are not cached yet, and returns them. */
  @time('STATES: notifications.merge')
  merge(records: readonly NotificationRecord[] = []): Notification[] {
    const held = new Set(this.notifications.map(({ id }) => id));
    const added = records
      .filter(({ id }) => !held.has(id))
      .map((record) => new Notification(this.states, record));
    if (!added.length) return added;
    const all = [...this.notifications, ...added].toSorted((a, b) => b.timestamp - a.timestamp);
    runInAction(() => (this.notifications = all));
    return added;
  }

  /** Replaces the whole list. */
  replace(records: readonly NotificationRecord[]): void {
    runInAction(() => {
      this.notifications = [];
      this.merge(records);
    });
  }

  remove(ids: readonly string[]): void {
    runInAction(() => (this.notifications = this.notifications.filter(({ id }) => !ids.includes(id))));
  }

  override async reset(): Promise<void> {
    runInAction(() => (this.notifications = []));
  }
}
