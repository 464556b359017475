import {
  CompetitionParticipantStatus,
  CompetitionStatus,
  DenormalizedCompetitionScope as Scope,
  GroupUserStatus,
  MOST_ROWS,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import { awards } from '../awards/index.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { changedOnly } from '../core/http/hash.ts';
import type { Input } from '../core/http/input.ts';
import { links } from '../core/data/links.ts';
import { areBlocked, isSelf } from '../core/auth/permissions.ts';
import { CLUB } from '../groups/index.ts';
import { isAdminOf, isForMember, maySeeCompetition } from './people.ts';
import { competitionRecord } from './records.ts';
import {
  COMPETITION,
  competitions,
  competitionsOfClub,
  matches,
  members,
  participants,
  teams,
  type Competition,
} from './stored.ts';

const { Approved, Declined, Invited, Requested } = CompetitionParticipantStatus;
const { Cancelled, Draft, Ended } = CompetitionStatus;
/** The stored bytes of the competitions in one list. An ordinary one has about 10,000. */
const LARGEST_LIST = 5_000_000;
const IN_CLUB = [GroupUserStatus.Admin, GroupUserStatus.Member];

/** Matches are most of a competition's size, so a list carries them only on request. */
const DEFAULT_SCOPES = [Scope.Teams, Scope.TeamMembers, Scope.Results];

const earliestFirst = (a: Competition, b: Competition) =>
  a.start_datetime - b.start_datetime || a.id.localeCompare(b.id);

/** The user's own competitions, then those that their clubs host for them. */
function ofPerson(userId: Id, withDeclined: boolean): Competition[] {
  const status = [Approved, Invited, Requested, ...(withDeclined ? [Declined] : [])];
  const own = links.of<Uuid>(userId, COMPETITION, { status }).map(({ object_id }) => object_id);
  const clubs = links.of<Id>(userId, CLUB, { status: IN_CLUB }).map(({ object_id }) => object_id);
  const ofClubs = clubs
    .flatMap(competitionsOfClub)
    .filter((competition) => isForMember(competition, userId))
    // Hide club competitions that the user has declined.
    .filter(({ id }) => withDeclined || links.get(userId, COMPETITION, id)?.status !== Declined);
  return competitions.all(new Set([...own, ...ofClubs.map(({ id }) => id)]));
}

/** Not ended. A cancelled competition counts until its planned end. */
const isActive = ({ status, end_datetime }: Competition) =>
  status !== Ended && (status !== Cancelled || end_datetime > clock.now());

function found(input: Input, { viewer }: Call): Competition[] {
  const userId = input.integer('user_id');
  const community_id = input.integer('community_id');
  const sports = input.integers('sport_ids');
  const status = input.integers('status');
  const notEnded = Object.values(CompetitionStatus).filter((each) => each !== Ended);
  const indexed = status.length ? status : input.flag('active_only') ? notEnded : undefined;
  const all =
    userId == null
      ? competitions
          .where({ community_id: community_id ?? undefined, status: indexed })
          .toSorted(earliestFirst)
      : ofPerson(userId, input.flag('include_declined') ?? false);
  if (userId != null && areBlocked(viewer.id, userId)) return [];
  return all.filter(
    (competition) =>
      (community_id == null || competition.community_id === community_id) &&
      (!sports.length || sports.includes(competition.sport_id)) &&
      (!status.length || status.includes(competition.status)) &&
      (!input.flag('active_only') || isActive(competition)) &&
      (userId == null || isSelf(viewer, userId) || competition.status !== Draft),
  );
}

/** Drafts are listed only for their admins. */
const isShown = (competition: Competition, { viewer }: Call) =>
  competition.status === Draft ? isAdminOf(competition, viewer) : maySeeCompetition(viewer, competition);

export function listCompetitions(call: Call) {
  const { input, viewer } = call;
  const asked = input.texts('scopes');
  const scopes = asked.length ? asked : DEFAULT_SCOPES;
  const shown = found(input, call)
    .values()
    .filter((competition) => isShown(competition, call))
    .take(MOST_ROWS + 1);
  const inOrder = input.firstOf([...shown], MOST_ROWS).toSorted(earliestFirst);
  const lists = [awards, participants, teams, members, ...(scopes.includes(Scope.Matches) ? [matches] : [])];
  const sizeOf = (id: Uuid) =>
    lists.reduce((sum, list) => sum + list.size({ competition_id: id }), competitions.size({ id }));
  return changedOnly(
    'competitions',
    input.texts('hashes'),
    inOrder.map(({ id }) => id),
    (id: Uuid) => {
      const competition = competitions.get(id);
      return competition && isShown(competition, call)
        ? (competitionRecord(competition, viewer, scopes) as { hash: string })
        : null;
    },
    (all: readonly Uuid[]) => input.lightest(all, LARGEST_LIST, sizeOf),
  );
}
