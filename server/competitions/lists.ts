import {
  activityRank,
  CompetitionParticipantStatus,
  CompetitionStatus,
  DenormalizedCompetitionScope as Scope,
  GroupUserStatus,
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
import { isAdminOf, isForMember, maySeeCompetition, participantOf } from './people.ts';
import { competitionRecord, listedRecord } from './records.ts';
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
const { Cancelled, Draft, Ended, Open, Started } = CompetitionStatus;
/** The stored bytes of the competitions in one response. An ordinary one has about 10,000. */
const LARGEST_PART = 5_000_000;
const DAY = 86400;
/** A competition that nobody ended leaves its community's lists so many days after its planned end. */
const DAYS_OF_GRACE = 30;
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

/** Nobody ended it, or has started it in time. */
export const isAbandoned = ({ status, end_datetime }: Competition) =>
  (status === Open && end_datetime < clock.now()) ||
  (status === Started && end_datetime < clock.now() - DAYS_OF_GRACE * DAY);

/** Drafts are listed only for their admins. */
const isShown = (competition: Competition, { viewer }: Call) =>
  competition.status === Draft ? isAdminOf(competition, viewer) : maySeeCompetition(viewer, competition);

function inOwnOrder(all: readonly Competition[], userId: Id): Competition[] {
  const ranks = new Map(all.map((each) => [each, activityRank(participantOf(each.id, userId))]));
  return all.toSorted((a, b) => ranks.get(a)! - ranks.get(b)! || earliestFirst(a, b));
}

export function listCompetitions(call: Call) {
  const { input, viewer } = call;
  const asked = input.texts('scopes');
  const scopes = asked.length ? asked : DEFAULT_SCOPES;
  const userId = input.integer('user_id');
  const shown = found(input, call).filter((competition) => isShown(competition, call));
  const inOrder =
    userId == null ? shown.filter((competition) => !isAbandoned(competition)) : inOwnOrder(shown, userId);
  const recordOf = userId == null ? listedRecord : competitionRecord;
  const lists = [awards, participants, teams, members, ...(scopes.includes(Scope.Matches) ? [matches] : [])];
  const weight = {
    most: LARGEST_PART,
    of: (id: Uuid) =>
      lists.reduce((sum, each) => sum + each.size({ competition_id: id }), competitions.size({ id })),
  };
  return changedOnly(
    'competitions',
    input.texts('hashes'),
    input.part(
      inOrder.map(({ id }) => id),
      weight,
    ),
    (id: Uuid) => {
      const competition = competitions.get(id);
      return competition && isShown(competition, call)
        ? (recordOf(competition, viewer, scopes) as { hash: string })
        : null;
    },
    weight,
  );
}
