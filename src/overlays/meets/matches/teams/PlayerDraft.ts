import type { MeetParticipantTeam, Sport, SportLevel } from 'contract';
import { observable, observableRef } from 'mobx';
import { genderOf, sportLevelOf } from '~/components/participants';
import type { MeetParticipant } from '~/stores/meets';
import type { PlayerInput } from './TeamGenerator';

/** What the host forces for one player. The meet's own participant is never changed. */
export class PlayerDraft {
  readonly participant: MeetParticipant;
  @observable accessor teamId: MeetParticipantTeam | null;
  @observable accessor positionId: number | null;
  /** Only steers the balancer; it is not saved. */
  @observableRef accessor forcedLevel: SportLevel | null = null;
  private readonly sport: Sport | undefined;

  constructor(participant: MeetParticipant, sport: Sport | undefined) {
    this.participant = participant;
    this.sport = sport;
    this.teamId = participant.teamId;
    this.positionId = participant.positionId;
  }

  get id(): number {
    return this.participant.id;
  }

  get isForced(): boolean {
    return this.teamId !== null || this.positionId !== null;
  }

  get ownLevel(): SportLevel | undefined {
    return sportLevelOf(this.sport, this.participant);
  }

  /** The level that the player is balanced with. */
  get level(): SportLevel | undefined {
    return this.forcedLevel ?? this.ownLevel ?? this.sport?.levels.find(({ key }) => key === 'intermediate');
  }

  get input(): PlayerInput {
    const { id, teamId, positionId, level, participant } = this;
    return { id, teamId, position: positionId, skill: level?.key ?? null, gender: genderOf(participant) };
  }
}
