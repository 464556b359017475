import {
  CompetitionDrawFormatType,
  CompetitionParticipantReferenceType,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  CompetitionTeamStatus,
} from 'contract';
import stores from '~/stores';
import type { Wire } from '~/stores/base';
import { Competition } from '~/stores/competitions';

export const NOW = 1_800_000_000;
const USER = 7;

export interface Situation extends Wire {
  /** The signed-in user's participant, if any. */
  own?: Wire;
  /** The user's memberships; the first is in team t1, the second in t2. */
  memberships?: Wire[];
  /** Fields of team t1. */
  team?: Wire;
}

/** An open, public round robin of three teams, as user 7 sees it. */
export function competitionWith({ own, memberships = [], team, ...fields }: Situation): Competition {
  stores.states.user.userId = USER;
  const { Approved } = CompetitionParticipantStatus;
  const user = {
    id: 'p1',
    reference_type: CompetitionParticipantReferenceType.User,
    reference_id: USER,
    role: CompetitionParticipantRole.Player,
    status: Approved,
    is_eligible: true,
  };
  return new Competition(stores.states, {
    id: 'c1',
    status: CompetitionStatus.Open,
    draw_format: CompetitionDrawFormatType.SingleRoundRobin,
    start_datetime: NOW + 7200,
    registration_start: NOW - 3600,
    registration_deadline: NOW + 3600,
    participants: own || memberships.length ? [{ ...user, ...own }] : [],
    teams: ['t1', 't2', 't3'].map((id) => ({
      id,
      name: id,
      status: CompetitionTeamStatus.Confirmed,
      ...(id === 't1' && team),
    })),
    team_members: memberships.map((member, index) => ({
      id: `m${index}`,
      competition_participant_id: 'p1',
      team_id: `t${index + 1}`,
      status: Approved,
      ...member,
    })),
    ...fields,
  });
}
