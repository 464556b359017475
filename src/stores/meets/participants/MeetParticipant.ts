import {
  type ExternalReferenceRecord,
  type MeetParticipantRecord,
  MeetParticipantStatus,
  MeetParticipantTag,
  type MeetParticipantTeam,
  MeetParticipantType,
} from 'contract';
import { compareStructural } from 'mobx';
import { MEET_PARTICIPANT_TEAM_UI } from '~/common/colors';
import {
  type Field,
  flag,
  joined,
  local,
  model,
  nullable,
  number,
  oneOf,
  plain,
  resets,
  text,
  type Wire,
} from '../../base';

const { Approved, Declined, Hold, Invited, Maybe, Requested, Waitlist } = MeetParticipantStatus;
const { User, PlusOne } = MeetParticipantType;

function isSameRecord(wire: Wire, held: Wire): boolean {
  for (const name in wire) {
    if (wire[name] === held[name]) continue;
    // Tags arrive as an array and are serialised as a string.
    const isSame =
      name === 'tags' ? String(wire.tags) === String(held.tags) : compareStructural(wire[name], held[name]);
    if (!isSame) return false;
  }
  return Object.keys(wire).length === Object.keys(held).length;
}

/** A player in a meet, a player's guest, or a spot that a host has reserved. */
export class MeetParticipant extends model<MeetParticipantRecord, 'is_draft'>()({
  /** A temporary local string until the server has responded. */
  id: number('id'),
  referenceType: oneOf('reference_type', User as MeetParticipantType),
  /** The user id. For a guest, the user who brings them; for a reserved spot, the user it is for. */
  referenceId: nullable(number('reference_id')),
  status: oneOf('status', MeetParticipantStatus.Spectator as MeetParticipantStatus),
  /** Who the guest is, or who the reserved spot is for. */
  externalReference: nullable(plain('external_reference', null as ExternalReferenceRecord | null)),
  lastStatusUpdatedAt: number('last_status_updated_at'),
  isHost: flag('is_host'),
  isCoach: flag('is_coach'),
  isReferee: flag('is_referee'),
  /** The fees are paid to this user. */
  isPaymentCollector: flag('is_payment_collector'),
  /** Picked while the meet is being edited, and not saved yet. */
  isDraft: resets(flag('is_draft')),
  tags: joined('tags') as Field<unknown, 'tags'> as Field<readonly MeetParticipantTag[], 'tags'>,
  teamId: nullable(oneOf('team_id', 'white_team' as MeetParticipantTeam)),
  positionId: nullable(number('position_id')),
  /** A host's override of this player's skill, for team balancing. */
  forceSkill: local<number | null>('force_skill', null),
  forcePosition: local<number | null>('force_position', null),
  paymentType: nullable(oneOf('payment_type', MeetParticipantTag.Paid as MeetParticipantTag)),
  /** The tee time of a golfer, in seconds after midnight. */
  slot: nullable(number('slot')),
  /** The caddie of a golfer. */
  jersey: nullable(text('jersey')),
  /** The court, from 1. */
  sublocation: nullable(number('sublocation')),
  updatedAt: number('updated_at'),
  createdAt: number('created_at'),
}) {
  /** A reload of the meet includes every participant; only those who changed notify their views. */
  override parseJson(wire?: Wire | null): this {
    const isUnchanged = wire && wire.id === this.rawValue('id') && isSameRecord(wire, this.toJSON());
    return isUnchanged ? this : super.parseJson(wire);
  }

  get reference() {
    return this.referenceId === null ? null : this.states.players.getByUserId(this.referenceId);
  }

  get name(): string | undefined {
    return (this.externalReference ?? this.reference)?.name ?? undefined;
  }

  get gender() {
    return (this.externalReference ?? this.reference)?.gender ?? null;
  }

  /** Has an organising role, whether or not they also play. */
  get hasRole(): boolean {
    return this.isHost || this.isCoach || this.isReferee;
  }

  /** Confirmed, or in a role. Whoever is merely invited to one is not. */
  get isIn(): boolean {
    return this.isConfirm || (this.hasRole && this.status !== Invited && !this.isDeclined);
  }

  get canChat(): boolean {
    return this.hasRole || this.isPaymentCollector || this.isConfirm || this.isWaitlist;
  }

  get canManageMatches(): boolean {
    return this.hasRole;
  }

  get isConfirm(): boolean {
    return this.status === Approved;
  }

  get isWaitlist(): boolean {
    return this.status === Waitlist;
  }

  get isHold(): boolean {
    return this.status === Hold;
  }

  get isDeclined(): boolean {
    return this.status === Declined;
  }

  get isInvited(): boolean {
    return this.referenceType === User && this.status === Invited;
  }

  get isRequested(): boolean {
    return (this.referenceType === User || this.referenceType === PlusOne) && this.status === Requested;
  }

  get isMaybe(): boolean {
    return this.referenceType === User && this.status === Maybe;
  }

  get isNoShow(): boolean {
    return this.tags.includes(MeetParticipantTag.NoShow);
  }

  get teamColor(): string | undefined {
    return this.teamId ? MEET_PARTICIPANT_TEAM_UI[this.teamId].color : undefined;
  }
}
