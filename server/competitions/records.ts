import {
  CompetitionStatus,
  CompetitionTeamContextType,
  DenormalizedCompetitionScope as Scope,
  FULL_DENORMALIZED_COMPETITION_SCOPE as ALL,
  type CompetitionMatchRecord,
  type CompetitionMediaRecord,
  type CompetitionParticipantRecord,
  type CompetitionRecord,
  type CompetitionScoreRecord,
  type CompetitionTeamMemberRecord,
  type CompetitionTeamRecord,
  type Id,
  type SavedCompetitionTeamRecord,
  type Uuid,
} from '../../contract/index.ts';
import { awardsOf } from '../awards/index.ts';
import type { Frozen } from '../core/data/db.ts';
import { withHash } from '../core/http/hash.ts';
import type { User } from '../core/data/users.ts';
import { pictureAddress } from '../core/pictures.ts';
import { provesToken } from '../core/auth/permissions.ts';
import { mediaItem } from '../media/index.ts';
import { locationRecord } from '../core/locations.ts';
import { statLineOf } from './hooks.ts';
import { isAdminOf, maySeeCompetition, participantOf } from './people.ts';
import {
  competitions,
  matchesOf,
  members,
  membersOf,
  participants,
  participantsOf,
  teamsOf,
  type Competition,
  type Match,
  type Member,
  type Participant,
  type Team,
} from './stored.ts';
import { isRosterHidden, rosterFilter } from './hiddenRoster.ts';

export const participantRecord = ({
  place: _place,
  reserved_by: _reserver,
  ...participant
}: Participant): Frozen<CompetitionParticipantRecord> => ({
  ...participant,
  competition_participant_id: participant.id,
});

export const memberRecord = ({
  place: _place,
  competition_id: _competition,
  ...member
}: Member): Frozen<CompetitionTeamMemberRecord> => member;

export const teamRecord = ({
  place: _place,
  competition_id,
  image_id,
  keeps_spot: _keepsSpot,
  ...team
}: Team): CompetitionTeamRecord => ({
  ...team,
  image_url: pictureAddress(image_id),
  context_type: CompetitionTeamContextType.Competition,
  context_id: competition_id,
});

/** A team with its members, as returned by the endpoints that change it. */
export function wholeTeam(team: Team, viewer: User): Frozen<SavedCompetitionTeamRecord> {
  const roster = rosterFilter(competitions.get(team.competition_id)!, viewer);
  const all = members.where({ team_id: team.id });
  const shown = roster.members(all);
  const ids = new Set(shown.map((member) => member.competition_participant_id));
  const people = roster.participants(
    participants.all(all.map((member) => member.competition_participant_id)),
  );
  return {
    ...teamRecord(roster.teams([team])[0]!),
    team_members: shown.map(memberRecord),
    participants: people.filter(({ id }) => ids.has(id)).map(participantRecord),
  };
}

const record = (match: Match): Frozen<CompetitionMatchRecord> => ({ ...match, match_id: match.id });

export const matchRecords = (competition: Competition, viewer: User): Frozen<CompetitionMatchRecord>[] =>
  seesDraw(competition, viewer)
    ? matchesOf(competition.id).map(rosterFilter(competition, viewer).match).map(record)
    : [];

const shownMatch = (match: Match, viewer: User): Match =>
  rosterFilter(competitions.get(match.competition_id)!, viewer).match(match);

export const matchRecord = (match: Match, viewer: User) => record(shownMatch(match, viewer));

export const setRecord = (match: Match, id: string, viewer: User): Frozen<CompetitionScoreRecord> | null =>
  shownMatch(match, viewer).scores.find((set) => set.id === id) ?? null;

export const mediaRecords = ({ media }: Competition): CompetitionMediaRecord[] =>
  media.flatMap(({ id, ...about }) => {
    const item = mediaItem(id);
    return item ? [{ ...about, media: item }] : [];
  });

/** Before the start the draw is a preview, visible only to admins unless they reveal it. */
export const isDrawOpen = ({ reveal_draw, status }: Competition): boolean =>
  reveal_draw || (status !== CompetitionStatus.Draft && status !== CompetitionStatus.Open);
export const seesDraw = (competition: Competition, viewer: User): boolean =>
  isDrawOpen(competition) || isAdminOf(competition, viewer);

/** Whether the viewer may know who plays whom. */
export const maySeeSides = (viewer: User, competition: Competition): boolean =>
  maySeeCompetition(viewer, competition) &&
  seesDraw(competition, viewer) &&
  !isRosterHidden(competition, viewer);

/** All but the people, teams, matches and results. */
function settingsRecord(competition: Competition, viewer: User, token: string | null = null) {
  const {
    access_token,
    location_id,
    former_user_ids: _former,
    created_at: _created,
    results: _results,
    media: _media,
    ...shown
  } = competition;
  const mayHandOn = isAdminOf(competition, viewer) || provesToken(token, competition);
  return {
    ...shown,
    locationId: location_id,
    location: locationRecord(location_id),
    media: mediaRecords(competition),
    stat_line: statLineOf(competition, viewer),
    ...(access_token && mayHandOn && { access_token }),
  };
}

function partsRecord(competition: Competition, viewer: User, wanted: ReadonlySet<string>, hasPeople = true) {
  const { id, results } = competition;
  const roster = rosterFilter(competition, viewer);
  return {
    ...(hasPeople && {
      participants: roster.participants(participantsOf(id)).map(participantRecord),
      ...(wanted.has(Scope.TeamMembers) && { team_members: roster.members(membersOf(id)).map(memberRecord) }),
    }),
    ...(wanted.has(Scope.Teams) && { teams: roster.teams(teamsOf(id)).map(teamRecord) }),
    ...(wanted.has(Scope.Matches) && {
      matches: matchRecords(competition, viewer),
    }),
    ...(wanted.has(Scope.Results) && { results }),
  };
}

/** The competition as this viewer may see it. Empty `scopes` means all scopes. */
export function competitionRecord(
  competition: Competition,
  viewer: User,
  scopes: readonly string[],
  token: string | null = null,
): Frozen<CompetitionRecord> {
  const { id } = competition;
  const wanted = new Set(scopes.length ? scopes : ALL);
  const record = {
    ...settingsRecord(competition, viewer, token),
    awards: awardsOf(id),
    ...partsRecord(competition, viewer, wanted),
  };
  return withHash('competitions', id, viewer, [...wanted], record as typeof record & CompetitionRecord);
}

/** A community's list names the people of a competition up to this number. */
const CROWD = 100;

/**
 * For the list of a community: without long texts, and without the people of a crowd unless the viewer is among them.
 * Pages load the competition whole.
 */
export function listedRecord(competition: Competition, viewer: User, scopes: readonly string[]) {
  const { id } = competition;
  const {
    notes: _notes,
    rules: _rules,
    status_history: _history,
    ...shown
  } = settingsRecord(competition, viewer);
  const hasPeople =
    participants.count({ competition_id: id }) <= CROWD || participantOf(id, viewer.id) != null;
  const record = { ...shown, ...partsRecord(competition, viewer, new Set(scopes), hasPeople) };
  return withHash('competitions', id, viewer, scopes, record);
}

export function ownEntryRecord(id: Uuid, userId: Id): CompetitionParticipantRecord | null {
  const own = participantOf(id, userId);
  return own && (participantRecord(own) as CompetitionParticipantRecord);
}
