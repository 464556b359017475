import {
  CompetitionParticipantStatus,
  CompetitionStatus,
  MeetParticipantStatus,
  MeetStatus,
  type Id,
  type Uuid,
} from '../../contract/index.ts';
import {
  COMPETITION,
  competitions,
  competitionsOfClub,
  participantOf,
  participantsOf,
  playersOfMatch,
  statLineOf as statLineInCompetition,
  statLineOfTeam,
  wasThere,
} from '../competitions/index.ts';
import { clock } from '../core/clock.ts';
import { sql } from '../core/data/db.ts';
import type { Joinable } from '../core/data/linkKinds.ts';
import { links } from '../core/data/links.ts';
import { clubs, statsOfClub } from '../groups/index.ts';
import { entryOf, hasPlayed, MEET, meets, meetsOfClub, peopleOf, statLineOf } from '../meets/index.ts';
import { playedOf } from '../players/index.ts';
import { newStats } from '../users/index.ts';
import { factsOf, recordedPeople } from './counted.ts';
import { linesOf } from './ledger.ts';
import { countsIn, lineIn, valuesOf } from './stats.ts';

// Implements the hooks through which other domains read statistics.

const orNone = <T>(line: T[]): T[] | null => (line.length ? line : null);

statLineOf.implement((meet, viewer) => {
  const own = entryOf(meet, viewer.id);
  return own && orNone(lineIn(`meet.${meet.id}`, meet.sport_id, [own.id]));
});

statLineInCompetition.implement(({ id, sport_id }, viewer) => {
  const own = participantOf(id, viewer.id);
  return own && orNone(lineIn(`competition.${id}`, sport_id, [own.id]));
});

statLineOfTeam.implement((id, players) =>
  lineIn(`competition.${id}`, competitions.get(id)!.sport_id, players),
);

playersOfMatch.implement((id) => {
  const { team1, team2 } = factsOf(id)!.record;
  return [team1.players, team2.players];
});

playedOf.implement((userId, sportId) => {
  const now = clock.now();
  const past = <T extends Id | Uuid>(kind: Joinable, status: number) =>
    links.of<T>(userId, kind, { status, max: now }).map(({ object_id }) => object_id);
  const inMeets = meets
    .all(past<Id>(MEET, MeetParticipantStatus.Approved))
    .filter(({ sport_id, status }) => sport_id === sportId && status !== MeetStatus.Cancelled)
    .filter((meet) => hasPlayed(entryOf(meet, userId)!));
  const inCompetitions = competitions
    .all(past<Uuid>(COMPETITION, CompetitionParticipantStatus.Approved))
    .filter(({ sport_id, status }) => sport_id === sportId && status === CompetitionStatus.Ended)
    .filter((competition) => wasThere(competition, userId));
  return {
    num_matches: linesOf('activity', userId)
      .filter(({ sport_id }) => sport_id === sportId)
      .reduce((sum, { matches }) => sum + matches, 0),
    num_activities: inMeets.length + inCompetitions.length,
  };
});

/** The number of the user's matches counted since then. */
newStats.implement(
  (userId, since) =>
    sql(`SELECT count(*) AS n FROM ledger WHERE book = 'match' AND owner = ? AND counted_at > ?`).get(
      userId,
      since,
    )!.n as number,
);

/** The user behind each participant of an activity. */
type People = readonly (readonly [participant: Id | Uuid, user: Id | null])[];

statsOfClub.implement((clubId, { from, to }, statId) => {
  const sums = new Map<Id, Map<Id, number>>();
  const addAll = (activity: string, people: People) => {
    const counts = countsIn({ activity });
    if (!counts.size) return;
    // Whoever has been taken off the list since is still known from the matches.
    for (const [participant, user] of new Map([...recordedPeople(activity), ...people])) {
      if (user == null) continue;
      const own = sums.get(user) ?? new Map<Id, number>();
      sums.set(user, own);
      for (const [stat, count] of counts.get(participant) ?? []) own.set(stat, (own.get(stat) ?? 0) + count);
    }
  };
  for (const meet of meetsOfClub(clubId, { min: from, max: to - 1 }))
    if (meet.status !== MeetStatus.Cancelled)
      addAll(
        `meet.${meet.id}`,
        peopleOf(meet).map(({ id, reference_id }) => [id, reference_id]),
      );
  for (const { id, status, end_datetime } of competitionsOfClub(clubId))
    if (status !== CompetitionStatus.Cancelled && end_datetime >= from && end_datetime < to)
      addAll(
        `competition.${id}`,
        participantsOf(id).map((player) => [player.id, player.reference_id]),
      );
  const { sport_id } = clubs.get(clubId)!;
  return [...sums].flatMap(([user_id, counts]) => {
    const value = valuesOf(sport_id, counts).find(({ sport_stat_id }) => sport_stat_id === statId)?.count;
    return value ? [{ user_id, value }] : [];
  });
});
