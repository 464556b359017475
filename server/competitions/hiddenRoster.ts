import { CompetitionStatus, type Uuid } from '../../contract/index.ts';
import type { User } from '../core/data/users.ts';
import { isAdminOf, isApproved, isForSingles, ownTeam, participantOf, staffOf } from './people.ts';
import { membersOf, type Competition, type Member, type Participant, type Team } from './stored.ts';

/** A singles competition has no roster to hide: each team is named after its player. */
export const hidesRoster = (competition: Competition): boolean =>
  competition.hide_roster &&
  (competition.status === CompetitionStatus.Draft || competition.status === CompetitionStatus.Open) &&
  !isForSingles(competition);

export const isRosterHidden = (competition: Competition, viewer: User): boolean =>
  hidesRoster(competition) && !isAdminOf(competition, viewer);

/**
 * Other teams' players are anonymised but stay in the lists, so that team sizes remain visible. The general chat
 * tells when each player joined, so these records carry no time and are not in the order of joining.
 */
interface RosterFilter {
  participants(all: readonly Participant[]): Participant[];
  /** Without other teams' requests and invitations, which would name the people who are about to join. */
  members(all: readonly Member[]): Member[];
  teams(all: readonly Team[]): Team[];
}

const EVERYTHING: RosterFilter = {
  participants: (all) => [...all],
  members: (all) => [...all],
  teams: (all) => [...all],
};

/** Replaces the hidden records by `mask`, and moves them to the end, in the order of their random ids. */
function anonymised<R extends { id: Uuid }>(
  all: readonly R[],
  isHidden: (one: R) => boolean,
  mask: (one: R) => R,
): R[] {
  const hidden = all.filter(isHidden).toSorted((a, b) => (a.id < b.id ? -1 : 1));
  return [...all.filter((one) => !isHidden(one)), ...hidden.map(mask)];
}

export function rosterFilter(competition: Competition, viewer: User): RosterFilter {
  if (!isRosterHidden(competition, viewer)) return EVERYTHING;
  const { id } = competition;
  const [ownId, ownTeamId] = [participantOf(id, viewer.id)?.id, ownTeam(id, viewer.id)?.team.id];
  const hidden = new Set<Uuid>(
    membersOf(id)
      .filter((member) => isApproved(member) && member.team_id !== ownTeamId)
      .map((member) => member.competition_participant_id),
  );
  // Players must be able to see and contact the staff.
  for (const staff of staffOf(id)) hidden.delete(staff.id);
  const { created_at } = competition;
  return {
    participants: (all) =>
      anonymised(
        all,
        (participant) => hidden.has(participant.id),
        (participant) => ({
          ...participant,
          reference_id: null,
          external_reference: null,
          notes: null,
          created_at,
          updated_at: null,
        }),
      ),
    members: (all) =>
      anonymised(
        all.filter(
          (member) =>
            isApproved(member) || member.team_id === ownTeamId || member.competition_participant_id === ownId,
        ),
        (member) => hidden.has(member.competition_participant_id),
        (member) => ({ ...member, created_at }),
      ),
    teams: (all) =>
      anonymised(
        all,
        (team) => team.id !== ownTeamId,
        (team) => ({ ...team, created_at, updated_at: null, last_status_at: created_at }),
      ),
  };
}
