import { runInAction } from 'mobx';
import { getCurrentTimestamp } from '~/common/time';
import { BaseMQTT, type MQTTMessage, throttleById } from '../base';

/** Handles live updates of meets. */
export class MeetsMQTT extends BaseMQTT {
  private readonly reload = throttleById((id: number) => this.loadMeet(id));
  private readonly reloadMatches = throttleById((id: number) =>
    this.services.meets.matches.loadMeetMatches(id),
  );
  private readonly reloadMedia = throttleById((id: number) => this.services.meets.media.loadMeetMedia(id));

  override async init(): Promise<void> {
    this.gateway.register('meet_ended', (message) => this.onMeetEnded(message));
    this.gateway.register('load_meet', (message) => this.onLoadMeet(message));
    this.gateway.register('load_meet_matches', (message) => this.onLoadMeetMatches(message));
    this.gateway.register('load_meet_media', (message) => this.onLoadMeetMedia(message));
    this.gateway.register('delete_meet', (message) => this.onDeleteMeet(message));
  }

  /** An ended meet stays cached only if the user took part. */
  private async onMeetEnded({ payload: { meet_id } }: MQTTMessage<'meet_ended'>): Promise<void> {
    if (!meet_id) return;
    if (this.states.meets.getByMeetId(meet_id)?.userParticipant)
      await this.services.meets.loadMeetById(meet_id);
    else await this.services.meets.unloadMeet(meet_id);
    runInAction(() => (this.states.app.currentTimestamp = getCurrentTimestamp()));
    await this.services.app.refreshHome();
  }

  private async onLoadMeet({ payload }: MQTTMessage<'load_meet'>): Promise<void> {
    if (payload.meet_id) await this.reload(payload.meet_id);
  }

  private async loadMeet(id: number): Promise<void> {
    const { isWorthRetrying, isOutdated } = await this.services.meets.loadMeetById(id);
    // The update is not sent again.
    if (isWorthRetrying && !isOutdated) void this.services.meets.loadMeetsByIds([id]);
    await this.services.app.refreshHomeOnShow();
  }

  private async onLoadMeetMatches({ payload }: MQTTMessage<'load_meet_matches'>): Promise<void> {
    if (payload.meet_id) await this.reloadMatches(payload.meet_id);
  }

  private async onLoadMeetMedia({ payload }: MQTTMessage<'load_meet_media'>): Promise<void> {
    if (payload.meet_id) await this.reloadMedia(payload.meet_id);
  }

  private async onDeleteMeet({ payload }: MQTTMessage<'delete_meet'>): Promise<void> {
    if (payload.meet_id) await this.services.meets.unloadMeet(payload.meet_id);
  }
}
