import {
  CompetitionParticipantStatus,
  CompetitionPrivacy,
  CompetitionStatus,
  type DenormalizedCompetitionScope,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import { isLive } from '../core/live/broker.ts';
import { links } from '../core/data/links.ts';
import { users } from '../core/data/users.ts';
import { recentViewers, publish } from '../core/live/publish.ts';
import { maySeeCompetition, membersFor } from './people.ts';
import { COMPETITION, competitions, type Competition, type Match } from './stored.ts';

const { Approved, Invited, Requested } = CompetitionParticipantStatus;

/** The audience for live updates: all participants and recent viewers. */
const liveAudienceOf = (id: Uuid): Id[] => [
  ...new Set([...links.people(COMPETITION, id), ...recentViewers(COMPETITION, id)]),
];

/** The audience for live updates that contain a score or stats. */
export function scoreAudienceOf(id: Uuid): Id[] {
  const participants = new Set(links.people(COMPETITION, id, [Approved, Invited, Requested]));
  return liveAudienceOf(id).filter(
    (userId) => participants.has(userId) || maySeeCompetition(users.get(userId)!, competitions.get(id)!),
  );
}

/** Whether the change is visible in the discovery lists. Drafts never appear there. */
function affectsLists(competition: Competition, before: Competition | null): boolean {
  if (competition.status === CompetitionStatus.Draft) return false;
  const listedFields = (each: Competition) =>
    [
      each.status,
      each.lock_registration,
      each.start_datetime,
      each.duration,
      each.location_id,
      each.privacy,
      each.community_id,
    ].join();
  return !before || listedFields(competition) !== listedFields(before);
}

const isPublic = ({ privacy, status }: Competition) =>
  privacy === CompetitionPrivacy.Public && status !== CompetitionStatus.Draft;

/** Publishes to the whole community only if its lists are affected. Empty `scopes` means all scopes. */
export function publishCompetition(
  competition: Competition,
  scopes: DenormalizedCompetitionScope[],
  before: Competition | null = competition,
): void {
  // Skip computing the audience while seeding: it is large, and no client is connected.
  if (!isLive()) return;
  const payload = { competition_id: competition.id, scopes };
  const listsChanged = affectsLists(competition, before);
  const towns = new Set<Id>();
  for (const each of [competition, before])
    if (listsChanged && each && isPublic(each)) towns.add(each.community_id);
  const [community = null, formerly] = towns;
  const people = [...liveAudienceOf(competition.id), ...(listsChanged ? membersFor(competition) : [])];
  publish('load_competition', payload, { users: people, community });
  if (formerly != null) publish('load_competition', payload, { community: formerly });
}

export function publishDeleted(competition: Competition): void {
  const community = isPublic(competition) ? competition.community_id : null;
  const people = [...liveAudienceOf(competition.id), ...membersFor(competition)];
  publish('delete_competition', { competition_id: competition.id }, { users: people, community });
}

/** Publishes a single match, so that clients don't reload the whole competition. */
export function publishMatch(type: 'load_match' | 'unload_match', { id, competition_id }: Match): void {
  if (!isLive()) return;
  publish(type, { match_id: id, competition_id }, { users: liveAudienceOf(competition_id) });
}

export const publishScopes = (id: Uuid, ...scopes: DenormalizedCompetitionScope[]) =>
  publishCompetition(competitions.get(id)!, scopes);
