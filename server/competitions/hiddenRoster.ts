import { CompetitionStatus, type Uuid } from '../../contract/index.ts';
import type { User } from '../core/data/users.ts';
import { isAdminOf, isApproved, isForSingles, ownTeam, participantOf, staffOf } from './people.ts';
import {
  members as allMembers,
  membersOf,
  type Competition,
  type Match,
  type Member,
  type Participant,
  type Team,
} from './stored.ts';

/** A singles competition has no roster to hide: each team is named after its player. */
export const hidesRoster = (competition: Competition): boolean =>
  competition.hide_roster &&
  (competition.status === CompetitionStatus.Draft || competition.status === CompetitionStatus.Open) &&
  !isForSingles(competition);

export const isRosterHidden = (competition: Competition, viewer: User): boolean =>
  hidesRoster(competition) && !isAdminOf(competition, viewer);

/** The participant with this id, or with the one that a hidden roster shows in its place. */
export const participantIdOf = (shown: Uuid): Uuid =>
  allMembers.get(shown)?.competition_participant_id ?? shown;

/**
 * Other teams' players are anonymised but stay in the lists, so that team sizes remain visible. The general chat
 * tells when each player joined, so these records carry no time and are not in the order of joining. They have the id
 * of the membership in place of the participant's, which an invitation or the list of free agents shows with the name.
 */
interface RosterFilter {
  participants(all: readonly Participant[]): Participant[];
  /** Without other teams' requests and invitations, which would name the people who are about to join. */
  members(all: readonly Member[]): Member[];
  teams(all: readonly Team[]): Team[];
  match(match: Match): Match;
}

const EVERYTHING: RosterFilter = {
  participants: (all) => [...all],
  members: (all) => [...all],
  teams: (all) => [...all],
  match: (match) => match,
};

const inOrderOfIds = <R extends { id: Uuid }>(all: readonly R[]): R[] =>
  all.toSorted((a, b) => (a.id < b.id ? -1 : 1));

/** Replaces the hidden records by `mask`, and moves them to the end, in the order of their random ids. */
function anonymised<R extends { id: Uuid }>(
  all: readonly R[],
  isHidden: (one: R) => boolean,
  mask: (one: R) => R,
): R[] {
  return [...all.filter((one) => !isHidden(one)), ...inOrderOfIds(all.filter(isHidden).map(mask))];
}

export function rosterFilter(competition: Competition, viewer: User): RosterFilter {
  if (!isRosterHidden(competition, viewer)) return EVERYTHING;
  const { id, created_at } = competition;
  const [ownId, ownTeamId] = [participantOf(id, viewer.id)?.id, ownTeam(id, viewer.id)?.team.id];
  const isOwnTeam = (member: Member) => member.team_id === ownTeamId;
  const members = membersOf(id);
  const hidden = new Map<Uuid | null, Uuid>(
    members
      .filter((member) => isApproved(member) && !isOwnTeam(member))
      .map((member) => [member.competition_participant_id, member.id]),
  );
  // Players must be able to see and contact the staff.
  for (const staff of staffOf(id)) hidden.delete(staff.id);
  /** Whoever plays in another team and is invited to the viewer's shows twice, with nothing in common. */
  const known = new Set(members.filter(isOwnTeam).map((member) => member.competition_participant_id));
  const withShownId = <R extends { competition_participant_id: Uuid | null }>(row: R): R => ({
    ...row,
    competition_participant_id: hidden.get(row.competition_participant_id) ?? row.competition_participant_id,
  });
  return {
    participants: (all) => [
      ...all.filter((participant) => !hidden.has(participant.id) || known.has(participant.id)),
      ...inOrderOfIds(
        all
          .filter((participant) => hidden.has(participant.id))
          .map((participant) => ({
            ...participant,
            id: hidden.get(participant.id)!,
            reference_id: null,
            external_reference: null,
            notes: null,
            is_eligible: true,
            is_invited_by_admin: false,
            is_paid: false,
            created_at,
            updated_at: null,
          })),
      ),
    ],
    members: (all) =>
      anonymised(
        all.filter(
          (member) => isApproved(member) || isOwnTeam(member) || member.competition_participant_id === ownId,
        ),
        (member) => hidden.get(member.competition_participant_id) === member.id,
        (member) => ({ ...withShownId(member), created_at }),
      ),
    teams: (all) =>
      anonymised(
        all,
        (team) => team.id !== ownTeamId,
        (team) => ({ ...team, created_at, updated_at: null, last_status_at: created_at }),
      ),
    match: (match) => ({
      ...match,
      participants: match.participants.map(withShownId),
      scores: match.scores.map((set) => ({ ...set, participants: set.participants.map(withShownId) })),
    }),
  };
}
