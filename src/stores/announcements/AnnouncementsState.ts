import { observableRef, runInAction } from 'mobx';
import { BaseState } from '../base';
import type { Announcement } from './Announcement';

/** The announcements that the home tab shows until the user dismisses them. */
export class AnnouncementsState extends BaseState {
  @observableRef accessor announcements: readonly Announcement[] = [];

  override async reset(): Promise<void> {
    runInAction(() => (this.announcements = []));
  }
}
