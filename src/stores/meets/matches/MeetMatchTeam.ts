import { CompetitionTeamContextType, type MeetMatchTeamRecord } from 'contract';
import { generateUUID } from '~/common/utilities';
import { type Field, model, nullable, oneOf, text, type Wire } from '../../base';
import type { StoresStates } from '../../StoresStates';

export interface MeetMatchMember {
  competitionTeamMemberId?: string | null;
  meetParticipantId: number;
}

const members: Field<readonly MeetMatchMember[], 'members'> = {
  name: 'members',
  empty: [],
  build: (wire: MeetMatchTeamRecord['members']) =>
    wire.map(({ competition_team_member_id, meet_participant_id }) => ({
      competitionTeamMemberId: competition_team_member_id,
      meetParticipantId: meet_participant_id,
    })),
  write: (all) =>
    all.map(({ competitionTeamMemberId, meetParticipantId }) => ({
      competition_team_member_id: competitionTeamMemberId,
      meet_participant_id: meetParticipantId,
    })),
};

/** One side of a match: a preset team of the meet, or players picked by hand. */
export class MeetMatchTeam extends model<MeetMatchTeamRecord>()({
  id: text('id'),
  /** Null while the side is unassigned. */
  contextType: nullable(
    oneOf('context_type', CompetitionTeamContextType.MeetTeam as CompetitionTeamContextType),
  ),
  /** The preset team. */
  contextId: nullable(text('context_id')),
  members,
}) {
  constructor(states: StoresStates, wire?: Wire | null) {
    super(states, { ...wire, id: wire?.id ?? generateUUID() });
  }
}
