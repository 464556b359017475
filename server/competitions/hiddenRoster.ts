import { CompetitionStatus, type Uuid } from '../../contract/index.ts';
import type { User } from '../core/data/users.ts';
import { isAdminOf, isApproved, isForSingles, ownTeam, participantOf, staffOf } from './people.ts';
import { membersOf, type Competition, type Member, type Participant } from './stored.ts';

/** A singles competition has no roster to hide: each team is named after its player. */
export const hidesRoster = (competition: Competition): boolean =>
  competition.hide_roster &&
  (competition.status === CompetitionStatus.Draft || competition.status === CompetitionStatus.Open) &&
  !isForSingles(competition);

export const isRosterHidden = (competition: Competition, viewer: User): boolean =>
  hidesRoster(competition) && !isAdminOf(competition, viewer);

interface RosterFilter {
  /** Anonymises players of other teams. They stay in the lists so that team sizes remain visible. */
  mask(participant: Participant): Participant;
  /** Other teams' requests and invitations are left out: they would name the people who are about to join. */
  shows(member: Member): boolean;
}

const EVERYTHING: RosterFilter = { mask: (participant) => participant, shows: () => true };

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
  return {
    mask: (participant) =>
      hidden.has(participant.id)
        ? { ...participant, reference_id: null, external_reference: null, notes: null }
        : participant,
    shows: (member) =>
      isApproved(member) || member.team_id === ownTeamId || member.competition_participant_id === ownId,
  };
}
