import { AdminServices } from './admin';
import { AdsServices } from './ads';
import { AnnouncementsServices } from './announcements';
import { AppServices } from './app';
import { AuthServices } from './auth';
import { AwardsServices } from './awards';
import type { BaseService } from './base';
import { ChannelsServices } from './channels';
import { CmsServices } from './cms';
import { CoachesServices } from './coaches';
import { CommunityServices } from './community';
import { CompetitionsServices } from './competitions';
import { ContentServices } from './content';
import { CredLeaderboardsServices } from './credLeaderboards';
import { DUPRServices } from './dupr';
import { FeedbackServices } from './feedback';
import { FiltersServices } from './filters';
import { GroupsServices } from './groups';
import { KudosServices } from './kudos';
import { MediaServices } from './media';
import { MeetsServices } from './meets';
import { NavigationServices } from './navigation';
import { NotificationsServices } from './notifications';
import { PaymentsServices } from './payments';
import { PlayerReviewServices } from './playerReview';
import { PlayersServices } from './players';
import { SchedulesServices } from './schedules';
import { SearchServices } from './search';
import { SlugsServices } from './slugs';
import { SportsServices } from './sports';
import { StatisticsServices } from './statistics';
import { UserServices } from './user';
import type { StoresStates } from './StoresStates';

/** The app's operations, one service per domain. Services reach each other through this root. */
export class StoresServices {
  readonly app: AppServices;
  readonly ads: AdsServices;
  readonly admin: AdminServices;
  readonly auth: AuthServices;
  readonly channels: ChannelsServices;
  readonly community: CommunityServices;
  readonly cms: CmsServices;
  readonly dupr: DUPRServices;
  readonly filters: FiltersServices;
  readonly feedback: FeedbackServices;
  readonly groups: GroupsServices;
  readonly meets: MeetsServices;
  readonly navigation: NavigationServices;
  readonly notifications: NotificationsServices;
  readonly players: PlayersServices;
  readonly user: UserServices;
  readonly coaches: CoachesServices;
  readonly media: MediaServices;
  readonly announcements: AnnouncementsServices;
  readonly kudos: KudosServices;
  readonly credLeaderboards: CredLeaderboardsServices;
  readonly schedules: SchedulesServices;
  readonly competitions: CompetitionsServices;
  readonly awards: AwardsServices;
  readonly search: SearchServices;
  readonly slugs: SlugsServices;
  readonly statistics: StatisticsServices;
  readonly sports: SportsServices;
  readonly payments: PaymentsServices;
  readonly playerReview: PlayerReviewServices;
  readonly content: ContentServices;

  constructor(states: StoresStates) {
    this.app = new AppServices(this, states);
    this.ads = new AdsServices(this, states);
    this.admin = new AdminServices(this, states);
    this.auth = new AuthServices(this, states);
    this.channels = new ChannelsServices(this, states);
    this.community = new CommunityServices(this, states);
    this.cms = new CmsServices(this, states);
    this.dupr = new DUPRServices(this, states);
    this.filters = new FiltersServices(this, states);
    this.feedback = new FeedbackServices(this, states);
    this.groups = new GroupsServices(this, states);
    this.meets = new MeetsServices(this, states);
    this.navigation = new NavigationServices(this, states);
    this.notifications = new NotificationsServices(this, states);
    this.players = new PlayersServices(this, states);
    this.user = new UserServices(this, states);
    this.coaches = new CoachesServices(this, states);
    this.media = new MediaServices(this, states);
    this.announcements = new AnnouncementsServices(this, states);
    this.kudos = new KudosServices(this, states);
    this.credLeaderboards = new CredLeaderboardsServices(this, states);
    this.schedules = new SchedulesServices(this, states);
    this.competitions = new CompetitionsServices(this, states);
    this.awards = new AwardsServices(this, states);
    this.search = new SearchServices(this, states);
    this.slugs = new SlugsServices(this, states);
    this.statistics = new StatisticsServices(this, states);
    this.sports = new SportsServices(this, states);
    this.payments = new PaymentsServices(this, states);
    this.playerReview = new PlayerReviewServices(this, states);
    this.content = new ContentServices(this, states);
  }

  /** Some services register listeners at startup. */
  async init(): Promise<void> {
    const all: BaseService[] = Object.values(this);
    await Promise.all(all.map((service) => service.init()));
  }
}
