import { AdsState } from './ads';
import { AnnouncementsState } from './announcements';
import { AppState } from './app';
import { AuthState } from './auth';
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
import { UserState } from './user';

/** What the app knows, a state for each domain. All of them reach the others through this root. */
export class StoresStates {
  readonly user: UserState = new UserState(this);
  readonly auth: AuthState = new AuthState(this);
  readonly app: AppState = new AppState(this);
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

  /** The app's own state comes first: the others read the device facts from it. */
  async init(): Promise<void> {
    await this.app.init();
    await Promise.all([
      this.auth.init(),
      this.ads.init(),
      this.channels.init(),
      this.content.init(),
      this.community.init(),
      this.filters.init(),
      this.feedback.init(),
      this.groups.init(),
      this.meets.init(),
      this.navigation.init(),
      this.players.init(),
      this.user.init(),
      this.coaches.init(),
      this.announcements.init(),
      this.schedules.init(),
      this.notifications.init(),
      this.competitions.init(),
    ]);
  }
}
