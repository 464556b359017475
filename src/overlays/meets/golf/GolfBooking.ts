import { MeetParticipantStatus, MeetParticipantType, MeetPrivacy } from 'contract';
import { observable } from 'mobx';
import { BaseComponentModel } from '~/components/base';
import type { Meet } from '~/stores/meets';

const { Declined, Spectator } = MeetParticipantStatus;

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
    const own = meet.userParticipant;
    const { userId } = this.stores.states.user;
    const referenceType = MeetParticipantType.User;
    const response = own?.hasRole
      ? await this.participants.updateParticipant(meet.id, { id: own.id, referenceType, status: Spectator })
      : own
        ? await this.participants.updateParticipant(meet.id, { id: own.id, status: Declined })
        : await this.participants.addParticipant({
            meetId: meet.id,
            refType: referenceType,
            refId: userId,
            status: Declined,
          });
    void this.stores.services.app.refreshHome();
    return !response.isSuccess || own?.hasRole || meet.privacy !== MeetPrivacy.Private;
  }
}
