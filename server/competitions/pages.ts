import {
  ActivityContext,
  AttendanceStatus,
  CompetitionParticipantRole,
  CompetitionParticipantStatus,
  CompetitionStatus,
  FULL_DENORMALIZED_COMPETITION_SCOPE,
  KudoReferenceType,
  UserActivityScopes as Scope,
  type ClubCompetitionActivityRecord,
  type CompetitionParticipantRecord,
  type CompetitionTeamRecord,
  type Id,
  type UserCompetitionActivityRecord,
  type Uuid,
} from '../../contract/index.ts';
import { activitiesIn, assumeCompetition } from '../app/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/links.ts';
import type { User } from '../core/people.ts';
import {
  clubDeleted,
  competitionAttendance,
  competitionCountsOfClub,
  competitionsOfClub as askedCompetitions,
  nextCompetitionOfClub,
} from '../groups/index.ts';
import { kudosMark, kudosReceived, playedCompetition, type Activity } from '../kudos/index.ts';
import { competitionsOfPerson, locationRecord, meets, type ActivityWish } from '../meets/index.ts';
import { addParticipant, changeParticipant, peopleChanged } from './keepPeople.ts';
import { isAdminOf, isApproved, isUser, maySee, ownTeam, participantOf } from './people.ts';
import { competitionRecord, memberRecord, participantRecord, teamRecord } from './records.ts';
import {
  COMPETITION,
  competitions,
  competitionsOfClub,
  noteClubsOf,
  participantsOf,
  type Competition,
} from './stored.ts';

const { Approved, Declined, Invited, Requested } = CompetitionParticipantStatus;
const { Cancelled, Draft, Ended } = CompetitionStatus;

const NO_LISTS = ['NONE'];

const hasPassed = ({ status, end_datetime }: Competition) => status === Ended || end_datetime < clock.now();

const isSeenInClub = (competition: Competition, viewer: User) =>
  competition.status === Draft ? isAdminOf(competition, viewer) : maySee(viewer, competition);

function ownEntry(id: Uuid, userId: Id): CompetitionParticipantRecord | null {
  const own = participantOf(id, userId);
  return own && (participantRecord(own) as CompetitionParticipantRecord);
}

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
    user_participant: ownEntry(id, viewer.id),
    user_team: team ? { name: team.name, status: team.status } : null,
  };
}

askedCompetitions.answeredBy((clubId, viewer, { isPast, min, max, limit }) =>
  competitionsOfClub(clubId)
    .filter(
      (competition) =>
        hasPassed(competition) === isPast &&
        competition.end_datetime >= (min ?? 0) &&
        competition.end_datetime <= (max ?? Infinity) &&
        isSeenInClub(competition, viewer),
    )
    .toSorted((a, b) => (isPast ? b.end_datetime - a.end_datetime : a.start_datetime - b.start_datetime))
    .slice(0, limit)
    .map((competition) => clubRecord(competition, viewer)),
);

competitionCountsOfClub.answeredBy((clubId, viewer) => {
  const seen = competitionsOfClub(clubId).filter(
    (competition) => competition.status !== Cancelled && isSeenInClub(competition, viewer),
  );
  const past = seen.filter(hasPassed).length;
  return { active: seen.length - past, past };
});

nextCompetitionOfClub.answeredBy((clubId, viewer) => {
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

competitionAttendance.answeredBy((clubId, userId) =>
  competitionsOfClub(clubId).flatMap((competition) => {
    const own = participantOf(competition.id, userId);
    if (!own || own.role === CompetitionParticipantRole.Spectator) return [];
    const hasPlayed = hasPassed(competition) && isApproved(own);
    const { id: competition_id, name, start_datetime, status } = competition;
    return [
      {
        start_datetime,
        name,
        context: ActivityContext.Competition,
        competition_id,
        status: hasPlayed ? AttendanceStatus.Joined : WORDS[own.status],
        is_cancelled: status === Cancelled,
      },
    ];
  }),
);

/** Competitions outlive their club. */
clubDeleted.hear((club) => {
  for (const { id, references } of competitionsOfClub(club.id))
    noteClubsOf(
      competitions.patch(id, { references: references.filter((each) => each.reference_id !== club.id) }),
    );
});

/** As far as kudos go. */
const played = (competition: Competition): Activity => ({
  type: KudoReferenceType.Competition,
  id: competition.id,
  name: competition.name,
  sport_id: competition.sport_id,
  community_id: competition.community_id,
  ends: competition.end_datetime,
  get people() {
    const came = participantsOf(competition.id).filter(
      (each) =>
        isUser(each) &&
        isApproved(each) &&
        (each.is_admin || each.is_referee || each.role === CompetitionParticipantRole.Player),
    );
    return came.map(({ reference_id }) => reference_id!);
  },
  maySee: (viewer) => maySee(viewer, competition),
});

playedCompetition.answeredBy((id) => {
  const competition = competitions.get(id);
  return competition?.status === Ended ? played(competition) : null;
});

function activityRecord(
  competition: Competition,
  { person, viewer, scopes, fields }: ActivityWish,
): UserCompetitionActivityRecord {
  const shown = new Set<string>(['id', 'status', 'privacy', ...fields]);
  if (scopes.has(Scope.PARTICIPANTS)) shown.add('participants');
  if (scopes.has(Scope.REFERENCES)) shown.add('references');
  if (scopes.has(Scope.STAT_LINE)) shown.add('stat_line');
  const lists = FULL_DENORMALIZED_COMPETITION_SCOPE.filter((list) => fields.has(list.toLowerCase()));
  const whole = competitionRecord(competition, viewer, lists.length ? lists : NO_LISTS);
  const asked = Object.fromEntries(Object.entries(whole).filter(([key]) => shown.has(key)));
  const own = ownTeam(competition.id, person.id);
  const mark =
    competition.status === Ended
      ? kudosMark(played(competition), viewer.id)
      : { has_given_kudos: false, show_give_kudos: false };
  return {
    ...(asked as Pick<UserCompetitionActivityRecord, 'id' | 'status' | 'privacy'>),
    context: ActivityContext.Competition,
    ...(scopes.has(Scope.USER_PARTICIPANT) && { user_participant: ownEntry(competition.id, person.id) }),
    ...(scopes.has(Scope.USER_TEAM) && {
      user_team: own && (teamRecord(own.team) as CompetitionTeamRecord),
      user_team_member: own && memberRecord(own.member),
    }),
    ...(scopes.has(Scope.HAS_GIVEN_KUDOS) && mark),
    ...(fields.has('received_kudos') && {
      received_kudos: kudosReceived(KudoReferenceType.Competition, competition.id, person.id),
    }),
  };
}

competitionsOfPerson.answeredBy((wish) => {
  const { person, status, sportId, minStart, minEnd, maxEnd } = wish;
  const own = links.of<Uuid>(person.id, COMPETITION, {
    min: minEnd ?? undefined,
    max: maxEnd ?? undefined,
    status: status.length ? status : undefined,
  });
  return competitions
    .all(own.map(({ object_id }) => object_id))
    .filter(
      ({ id, sport_id, start_datetime }) =>
        (sportId == null || sport_id === sportId) &&
        (minStart == null || start_datetime >= minStart) &&
        (!wish.fields.has('received_kudos') ||
          kudosReceived(KudoReferenceType.Competition, id, person.id).length > 0),
    )
    .map((competition) => ({
      end: competition.end_datetime,
      id: competition.id,
      record: () => activityRecord(competition, wish),
    }));
});

activitiesIn.answeredBy(
  (community_id) => meets.count({ community_id }) + competitions.count({ community_id }),
);

assumeCompetition.answeredBy((viewer, id) => {
  const competition = competitions.get(id);
  if (!competition) return false;
  const own = participantOf(id, viewer.id);
  if (own) changeParticipant(own, { is_admin: true, status: Approved });
  else addParticipant(competition, { reference_id: viewer.id, is_admin: true });
  peopleChanged(id);
  return true;
});
