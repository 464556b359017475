import {
  ActivityContext,
  AttendanceStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  type ClubCompetitionActivityRecord,
  type Id,
} from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import type { User } from '../../core/data/users.ts';
import {
  clubDeleted,
  competitionAttendance,
  competitionCountsOfClub,
  competitionPlayOfClub,
  competitionsOfClub as askedCompetitions,
  competitionsPlayedInClub,
  nextCompetitionOfClub,
  type Period,
} from '../../groups/index.ts';
import { locationRecord } from '../../core/locations.ts';
import {
  isAdminOf,
  isApproved,
  maySeeCompetition,
  ownTeam,
  participantOf,
  tookPart,
  wasThere,
} from '../people.ts';
import { isAbandoned } from '../lists.ts';
import { ownEntryRecord } from '../records.ts';
import { playersOf, userIdsOf } from '../matches/sides.ts';
import { competitions, competitionsOfClub, indexClubsOf, teamsOf, type Competition } from '../stored.ts';

const { Approved, Declined, Invited, Requested } = CompetitionParticipantStatus;
const { Cancelled, Draft, Ended, Started } = CompetitionStatus;

/** A league that runs longer than planned is current, until nobody can be expected to end it. */
const hasPassed = (competition: Competition) =>
  competition.status === Started
    ? isAbandoned(competition)
    : competition.status === Ended || competition.end_datetime < clock.now();

const isSeenInClub = (competition: Competition, viewer: User) =>
  competition.status === Draft ? isAdminOf(competition, viewer) : maySeeCompetition(viewer, competition);

function clubRecord(competition: Competition, viewer: User): ClubCompetitionActivityRecord {
  const { id, name, status, privacy, start_datetime, end_datetime, community_id, sport_id } = competition;
  const team = ownTeam(id, viewer.id)?.team;
  return {
    context: ActivityContext.Competition,
    id,
    name,
    status,
    privacy,
    start_datetime,
    end_datetime,
    community_id,
    sport_id,
    location: locationRecord(competition.location_id),
    lock_registration: competition.lock_registration,
    user_participant: ownEntryRecord(id, viewer.id),
    user_team: team ? { name: team.name, status: team.status } : null,
  };
}

askedCompetitions.implement((clubId, viewer, { isPast, min, max, limit }) =>
  competitionsOfClub(clubId)
    .filter(
      (competition) =>
        hasPassed(competition) === isPast &&
        (competition.status === Started || competition.end_datetime >= (min ?? 0)) &&
        competition.end_datetime <= (max ?? Infinity) &&
        isSeenInClub(competition, viewer),
    )
    .toSorted((a, b) => (isPast ? b.end_datetime - a.end_datetime : a.start_datetime - b.start_datetime))
    .slice(0, limit)
    .map((competition) => clubRecord(competition, viewer)),
);

competitionCountsOfClub.implement((clubId, viewer) => {
  const visible = competitionsOfClub(clubId).filter((competition) => isSeenInClub(competition, viewer));
  const past = visible.filter(hasPassed).length;
  return { active: visible.length - past, past };
});

const playedIn = (clubId: Id, { from, to }: Period) =>
  competitionsOfClub(clubId).filter(
    ({ status, end_datetime }) => status === Ended && end_datetime >= from && end_datetime < to,
  );

competitionsPlayedInClub.implement((clubId, period) => playedIn(clubId, period).map(({ id }) => id));

competitionPlayOfClub.implement((clubId, period) => {
  const over = playedIn(clubId, period);
  const players = new Map<Id, number>();
  let taken = 0;
  for (const { id } of over)
    for (const team of teamsOf(id).filter(tookPart)) {
      taken += 1;
      for (const userId of userIdsOf(playersOf(team))) players.set(userId, (players.get(userId) ?? 0) + 1);
    }
  return {
    activities: over.length,
    spots: over.reduce((sum, { participant_max_count }) => sum + participant_max_count, 0),
    taken,
    players: [...players].map(([user_id, value]) => ({ user_id, value })),
  };
});

nextCompetitionOfClub.implement((clubId, viewer) => {
  const [next] = competitionsOfClub(clubId)
    .filter(
      (competition) =>
        competition.start_datetime >= clock.now() &&
        competition.status !== Cancelled &&
        competition.status !== Draft &&
        isSeenInClub(competition, viewer),
    )
    .toSorted((a, b) => a.start_datetime - b.start_datetime);
  return next ? { name: next.name, start_datetime: next.start_datetime } : null;
});

const WORDS = {
  [Approved]: AttendanceStatus.Joining,
  [Declined]: AttendanceStatus.CantGo,
  [Invited]: AttendanceStatus.Invited,
  [Requested]: AttendanceStatus.Requested,
};

competitionAttendance.implement((clubId, userId) =>
  competitionsOfClub(clubId).flatMap((competition) => {
    const own = participantOf(competition.id, userId);
    if (!own || own.role === CompetitionParticipantRole.Spectator) return [];
    const wasExpected = hasPassed(competition) && isApproved(own);
    const attended = wasThere(competition, userId) ? AttendanceStatus.Joined : AttendanceStatus.CantGo;
    const { id: competition_id, name, start_datetime, status } = competition;
    return [
      {
        start_datetime,
        name,
        context: ActivityContext.Competition,
        competition_id,
        status: wasExpected ? attended : WORDS[own.status],
        is_cancelled: status === Cancelled,
      },
    ];
  }),
);

/** Deleting a club keeps its competitions. */
clubDeleted.on((club) => {
  for (const { id, references } of competitionsOfClub(club.id))
    indexClubsOf(
      competitions.patch(id, { references: references.filter((each) => each.reference_id !== club.id) }),
    );
});
