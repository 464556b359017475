import { MeetPrivacy } from 'contract';
import { observable } from 'mobx';
import { BaseComponentModel } from '~/components/base';
import type { Meet } from '~/stores/meets';

/** The edit state of the user's requested tee time and caddie. */
export class GolfBooking extends BaseComponentModel {
  @observable accessor teeTime: number | null;
  @observable accessor jersey: string | null;
  private readonly meet: Meet;

  constructor(meet: Meet) {
    super();
    this.meet = meet;
    this.teeTime = meet.userParticipant?.slot ?? null;
    this.jersey = meet.userParticipant?.jersey ?? null;
  }

  private get participants() {
    return this.stores.services.meets.participant;
  }

  /** On failure the service shows the error, and the values are rolled back. */
  async onSaveGolfInfo(): Promise<void> {
    const own = this.meet.userParticipant;
    if (!own) return;
    const { jersey, teeTime } = this;
    await this.participants.updateParticipant(this.meet.id, {
      id: own.id,
      slot: teeTime ?? undefined,
      jersey: jersey ?? undefined,
    });
  }

  /** Staff stay as spectators. Resolves to whether the user can still see the meet. */
  async onCancelRequest(): Promise<boolean> {
    const { meet } = this;
    const isDone = await this.participants.status.onCancelTeeTime(meet.id);
    return !isDone || meet.userParticipant?.hasRole || meet.privacy !== MeetPrivacy.Private;
  }
}
