import { AppMQTT } from './app';
import { ChannelsMQTT } from './channels';
import { CompetitionsMQTT } from './competitions';
import { GroupsMQTT } from './groups';
import { MeetsMQTT } from './meets';
import { NotificationsMQTT } from './notifications';
import { SchedulesMQTT } from './schedules';
import { UserMQTT } from './user';
import type { StoresServices } from './StoresServices';
import type { StoresStates } from './StoresStates';

/** The live update handlers, one per domain. */
export class StoresMQTTHandlers {
  readonly app: AppMQTT;
  readonly channels: ChannelsMQTT;
  readonly competitions: CompetitionsMQTT;
  readonly groups: GroupsMQTT;
  readonly meets: MeetsMQTT;
  readonly notifications: NotificationsMQTT;
  readonly schedules: SchedulesMQTT;
  readonly user: UserMQTT;

  constructor(states: StoresStates, services: StoresServices) {
    this.app = new AppMQTT(states, services);
    this.channels = new ChannelsMQTT(states, services);
    this.competitions = new CompetitionsMQTT(states, services);
    this.groups = new GroupsMQTT(states, services);
    this.meets = new MeetsMQTT(states, services);
    this.notifications = new NotificationsMQTT(states, services);
    this.schedules = new SchedulesMQTT(states, services);
    this.user = new UserMQTT(states, services);
  }

  /** The app's handler registers first: on "connected" it runs before the user's. */
  async init(): Promise<void> {
    await Promise.all([
      this.app.init(),
      this.user.init(),
      this.channels.init(),
      this.competitions.init(),
      this.groups.init(),
      this.meets.init(),
      this.schedules.init(),
      this.notifications.init(),
    ]);
  }
}
