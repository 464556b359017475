import { BADGE_TIMESTAMPS } from 'contract';
import { observable, runInAction } from 'mobx';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { getCurrentTimestamp } from '~/common/time';
import { BaseState } from '../base';

export type BadgeKind = (typeof BADGE_TIMESTAMPS)[number];
type PerKind = Record<BadgeKind, number>;
export type BadgesCopy = Partial<PerKind> & { min_timestamps?: Partial<PerKind> };

const none = (): PerKind => ({ groups: 0, chat: 0, notifications: 0, feedback: 0, stats: 0, feed: 0 });

/** The signed-in user's badge counts, by kind. */
export class UserBadges extends BaseState {
  @observable accessor notifications = 0;
  @observable accessor chat = 0;
  @observable accessor groups = 0;
  @observable accessor feed = 0;
  @observable accessor feedback = 0;
  @observable accessor stats = 0;
  /** Items older than these times (in Unix seconds) don't count as new. */
  minTimestamps = none();

  parseJson(copy: BadgesCopy): void {
    runInAction(() => {
      // A count of 0 is ignored: only viewing the items clears a badge.
      for (const kind of BADGE_TIMESTAMPS) if (copy[kind]) this[kind] = copy[kind];
      if (copy.min_timestamps) this.minTimestamps = { ...none(), ...copy.min_timestamps };
    });
  }

  /** Marks all items of this kind as seen. */
  clear(kind: BadgeKind): void {
    runInAction(() => (this[kind] = 0));
    this.minTimestamps[kind] = getCurrentTimestamp();
    void this.offlineSave();
  }

  override async reset(): Promise<void> {
    runInAction(() => Object.assign(this, none(), { minTimestamps: none() }));
  }

  override async offlineSave(): Promise<void> {
    Storage.locals.saveCopy(LocalsStorageKeys.UserBadges, () => {
      const { notifications, chat, groups, feedback, stats, feed, minTimestamps } = this;
      return { notifications, chat, groups, feedback, stats, feed, min_timestamps: minTimestamps };
    });
  }

  override async offlineLoad(): Promise<void> {
    this.restore<BadgesCopy>(LocalsStorageKeys.UserBadges, (copy) => this.parseJson(copy));
  }
}
