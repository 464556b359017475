import {
  ActivityContext,
  CompetitionStatus,
  FULL_DENORMALIZED_COMPETITION_SCOPE,
  KudoReferenceType,
  UserActivityScopes as Scope,
  type CompetitionTeamRecord,
  type UserCompetitionActivityRecord,
  type Uuid,
} from '../../../contract/index.ts';
import { activitiesIn, adminRoleInCompetition } from '../../app/index.ts';
import { links } from '../../core/data/links.ts';
import { kudosMark, kudosReceived, playedCompetition, type Activity } from '../../kudos/index.ts';
import { competitionsOfPerson, meets, type ActivityQuery } from '../../meets/index.ts';
import {
  changeParticipant,
  dropParticipant,
  makeAdmin,
  peopleChanged,
} from '../registration/participantChanges.ts';
import {
  adminsOf,
  isInCharge,
  maySeeCompetition,
  membershipsOf,
  ownTeam,
  participantOf,
  staffOf,
} from '../people.ts';
import { playersInDraw, userIdsOf } from '../matches/sides.ts';
import { competitionRecord, memberRecord, ownEntryRecord, teamRecord } from '../records.ts';
import { COMPETITION, competitions, type Competition } from '../stored.ts';

const { Ended } = CompetitionStatus;

const NO_LISTS = ['NONE'];

/** The competition as an activity for the kudos domain. */
const played = (competition: Competition): Activity => ({
  type: KudoReferenceType.Competition,
  id: competition.id,
  name: competition.name,
  sport_id: competition.sport_id,
  community_id: competition.community_id,
  ends: competition.end_datetime,
  get people() {
    return [...new Set([...userIdsOf(staffOf(competition.id)), ...playersInDraw(competition)])];
  },
  roleOf: () => ({ isPlayer: true, isHost: false }),
  maySee: (viewer) => maySeeCompetition(viewer, competition),
});

playedCompetition.implement((id) => {
  const competition = competitions.get(id);
  return competition?.status === Ended ? played(competition) : null;
});

function activityRecord(
  competition: Competition,
  { person, viewer, scopes, fields }: ActivityQuery,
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
    ...(scopes.has(Scope.USER_PARTICIPANT) && {
      user_participant: ownEntryRecord(competition.id, person.id),
    }),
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

competitionsOfPerson.implement((wish) => {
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

activitiesIn.implement(
  (community_id) => meets.count({ community_id }) + competitions.count({ community_id }),
);

adminRoleInCompetition.implement((user, id) => {
  const competition = competitions.get(id);
  if (!competition) return null;
  const own = participantOf(id, user.id);
  return {
    isHeld: own != null && isInCharge(own),
    entered: own?.created_at ?? null,
    assume() {
      makeAdmin(competition, user.id);
      peopleChanged(id);
    },
    resign(isLeaving) {
      if (!own || adminsOf(id).length === 1) return;
      if (isLeaving && !membershipsOf(own.id).length) dropParticipant(own);
      else changeParticipant(own, { is_admin: false });
      peopleChanged(id);
    },
  };
});
