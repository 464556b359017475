/*
 * Builds the domain states, hands each one the root, and runs start-up and clearing over all of
 * them together. Both passes find the states by listing the root's own fields, so a new state
 * takes part as soon as it is declared, and a field that is not a state has no place here.
 */
import { runInAction } from 'mobx';
import { AdsState } from './ads';
import { AnnouncementsState } from './announcements';
import { AppState } from './app';
import { AuthState } from './auth';
import type { BaseState } from './base';
import { ChannelsState } from './channels';
import { CoachesState } from './coaches';
import { CommunityState } from './community';
import { CompetitionsState } from './competitions';
import { ContentState } from './content';
import { FeedbackState } from './feedback';
import { FiltersState } from './filters';
import { GroupsState } from './groups';
import { MeetsState } from './meets';
import { NavigationState } from './navigation';
import { NotificationsState } from './notifications';
import { PlayersState } from './players';
import { SchedulesState } from './schedules';
import { UnsentState } from './unsent';
import { UserState } from './user';

/** The app's cached data, one state per domain. States reach each other through this root. */
export class StoresStates {
  /**
   * Fields are initialised from top to bottom, so while one state is constructed those below it
   * are still undefined. A constructor may keep the root but must not read its siblings yet;
   * `AdsState` reads `user` only in its getters.
   */
  readonly user: UserState = new UserState(this);
  readonly auth: AuthState = new AuthState(this);
  readonly app: AppState = new AppState(this);
  readonly unsent: UnsentState = new UnsentState(this);
  readonly ads: AdsState = new AdsState(this);
  readonly channels: ChannelsState = new ChannelsState(this);
  readonly content: ContentState = new ContentState(this);
  readonly community: CommunityState = new CommunityState(this);
  readonly filters: FiltersState = new FiltersState(this);
  readonly meets: MeetsState = new MeetsState(this);
  readonly feedback: FeedbackState = new FeedbackState(this);
  readonly groups: GroupsState = new GroupsState(this);
  readonly navigation: NavigationState = new NavigationState(this);
  readonly players: PlayersState = new PlayersState(this);
  readonly coaches: CoachesState = new CoachesState(this);
  readonly announcements: AnnouncementsState = new AnnouncementsState(this);
  readonly schedules: SchedulesState = new SchedulesState(this);
  readonly notifications: NotificationsState = new NotificationsState(this);
  readonly competitions: CompetitionsState = new CompetitionsState(this);

  async init(): Promise<void> {
    const all: BaseState[] = Object.values(this);
    // The states start without waiting for each other, so an `init` cannot count on a sibling
    // having finished. One rejection rejects the whole call, while the others run on.
    await Promise.all(all.map((state) => state.init()));
  }

  /** Clears all data of the signed-in user in one action, so that no page renders a partly cleared state. */
  async reset(): Promise<void> {
    const all: BaseState[] = Object.values(this);
    // The action ends when the callback returns its promise, not when that promise settles. Only
    // what a `reset` writes before its first `await` belongs to the batch.
    await runInAction(() => Promise.all(all.map((state) => state.reset())));
  }
}
