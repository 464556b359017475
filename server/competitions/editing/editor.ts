import {
  communitiesById,
  CompetitionFeeType,
  CompetitionParticipantType,
  CompetitionPrivacy,
  CompetitionReferenceType,
  CompetitionStatus,
  generateAccessToken,
  MeetAgeGroup,
  MeetGender,
  sportsById,
  type Id,
} from '../../../contract/index.ts';
import { sportOfLevel } from '../../core/catalogue.ts';
import { clock } from '../../core/clock.ts';
import { invalid } from '../../core/http/errors.ts';
import { checkedName, Input, oneOf, orNull, shortText } from '../../core/http/input.ts';
import { links } from '../../core/data/links.ts';
import type { User } from '../../core/data/users.ts';
import { need } from '../../core/auth/permissions.ts';
import { secureRandom } from '../../core/auth/tokens.ts';
import { touchClub, clubs, mayCreateMeet } from '../../groups/index.ts';
import { given, locationIn } from '../../meets/index.ts';
import { competitionSaved } from '../hooks.ts';
import { USUAL_FORMAT } from './format.ts';
import { addParticipant, peopleChanged } from '../registration/participantChanges.ts';
import { isConfirmed, isUser } from '../people.ts';
import {
  COMPETITION,
  competitions,
  noteClubsOf,
  participantsOf,
  teamsOf,
  type Competition,
  type CompetitionDocument,
} from '../stored.ts';
import { publishCompetition } from '../live.ts';

const DAY = 86400;
const LONGEST_NOTES = 10_000;
const LONGEST = 366 * DAY;
const MOST_TEAMS = 1000;

type References = CompetitionDocument['references'];

/** Reads the hosting club and its tags. Adding a club requires permission to create activities in it. */
function referencesIn(input: Input, viewer: User, before: Competition['references']): References | undefined {
  if (!input.has('references')) return undefined;
  return input.records('references').map((sent) => {
    const reference = new Input(sent);
    const club = clubs.get(reference.integer('reference_id') ?? 0);
    if (!club) throw invalid();
    const held = before.find(({ reference_id }) => reference_id === club.id);
    need(held != null || mayCreateMeet(viewer, club));
    const wanted = reference.texts('sub_reference');
    const tags = club.tags.map(({ id }) => id).filter((id) => wanted.includes(id));
    // Dropping all unknown tags would open the competition to every member.
    if (wanted.length && !tags.length) throw invalid();
    return {
      id: held?.id ?? crypto.randomUUID(),
      reference_type: CompetitionReferenceType.Group,
      reference_id: club.id,
      sub_reference: tags.join(),
    };
  });
}

const within = (value: number | null | undefined, least: number, most: number) => {
  if (value != null && (value < least || value > most)) throw invalid();
  return value;
};

const levelOf = (sportId: Id, level: number | null | undefined) =>
  level == null ? level : sportOfLevel(level)?.id === sportId ? level : null;

/** Reads the fields that the competition editor may set. It sends the whole record; the rest is ignored. */
function fieldsIn(input: Input, viewer: User, before: Competition | null, sportId: Id) {
  const sent = input.fields({
    community_id: 'integer',
    start_datetime: 'timestamp',
    duration: 'integer',
    registration_start: 'timestamp',
    registration_deadline: 'timestamp',
    registration_early_bird_deadline: 'timestamp',
    participant_type: 'integer',
    participant_max_count: 'integer',
    participant_min_size: 'integer',
    participant_max_size: 'integer',
    participant_min_level: 'integer',
    participant_max_level: 'integer',
    fee_type: 'integer',
    fee_amount: 'number',
    fee_early_bird_amount: 'number',
    fee_free_agent_amount: 'number',
    fee_free_agent_early_bird_amount: 'number',
    privacy: 'integer',
    notes: 'text',
    show_seeds: 'flag',
    show_groups: 'flag',
    auto_approve_spectators: 'flag',
  });
  if (sent.community_id != null && !communitiesById.has(sent.community_id)) throw invalid();
  within(sent.duration, 1, LONGEST);
  within(sent.participant_max_count, 2, MOST_TEAMS);
  for (const key of ['participant_min_size', 'participant_max_size'] as const)
    within(sent[key], 1, MOST_TEAMS);
  const may = <T>(value: T | null | undefined) => value ?? undefined;
  const clearable = <T extends string | number>(key: string, table: Record<string, T>) =>
    input.has(key) ? orNull(table, input.raw[key]) : undefined;
  return given({
    name: input.has('name') ? checkedName(input.text('name')) : undefined,
    community_id: may(sent.community_id),
    start_datetime: may(sent.start_datetime),
    duration: may(sent.duration),
    registration_start: may(sent.registration_start),
    registration_deadline: may(sent.registration_deadline),
    registration_early_bird_deadline: sent.registration_early_bird_deadline,
    participant_type:
      sent.participant_type == null ? undefined : oneOf(CompetitionParticipantType, sent.participant_type),
    participant_max_count: may(sent.participant_max_count),
    participant_min_size: may(sent.participant_min_size),
    participant_max_size: may(sent.participant_max_size),
    participant_min_level: levelOf(sportId, sent.participant_min_level),
    participant_max_level: levelOf(sportId, sent.participant_max_level),
    age_group: clearable('age_group', MeetAgeGroup),
    gender: clearable('gender', MeetGender),
    fee_type: clearable('fee_type', CompetitionFeeType),
    fee_amount: within(sent.fee_amount, 0, Number.MAX_SAFE_INTEGER),
    fee_early_bird_amount: within(sent.fee_early_bird_amount, 0, Number.MAX_SAFE_INTEGER),
    fee_free_agent_amount: within(sent.fee_free_agent_amount, 0, Number.MAX_SAFE_INTEGER),
    fee_free_agent_early_bird_amount: within(
      sent.fee_free_agent_early_bird_amount,
      0,
      Number.MAX_SAFE_INTEGER,
    ),
    privacy: sent.privacy == null ? undefined : oneOf(CompetitionPrivacy, sent.privacy),
    notes: sent.notes === undefined ? undefined : shortText(sent.notes, LONGEST_NOTES),
    show_seeds: may(sent.show_seeds),
    show_groups: may(sent.show_groups),
    auto_approve_spectators: may(sent.auto_approve_spectators),
    location_id: locationIn(input),
    references: referencesIn(input, viewer, before?.references ?? []),
  });
}

/** Fields derived from the others. */
const derived = (competition: Pick<Competition, 'start_datetime' | 'duration' | 'community_id'>) => ({
  end_datetime: competition.start_datetime + competition.duration,
  fee_currency: communitiesById.get(competition.community_id)!.currency,
});

function usual(start_datetime: number) {
  const now = clock.now();
  return {
    ...USUAL_FORMAT,
    status: CompetitionStatus.Draft,
    start_datetime,
    duration: DAY,
    registration_start: now,
    registration_deadline: start_datetime,
    registration_early_bird_deadline: null,
    participant_type: CompetitionParticipantType.Team,
    participant_max_count: 8,
    participant_min_size: 2,
    participant_max_size: 5,
    participant_min_level: null,
    participant_max_level: null,
    age_group: null,
    gender: null,
    fee_type: null,
    fee_amount: null,
    fee_early_bird_amount: null,
    fee_free_agent_amount: null,
    fee_free_agent_early_bird_amount: null,
    privacy: CompetitionPrivacy.Public,
    notes: null,
    lock_registration: false,
    reveal_draw: true,
    hide_roster: false,
    show_seeds: false,
    show_groups: true,
    manual_seeding: false,
    auto_approve_spectators: false,
    location_id: null,
    theme: {},
    references: [],
    media: [],
    status_history: [],
    results: [],
    access_token: generateAccessToken(secureRandom),
    former_user_ids: [],
    created_at: now,
  };
}

export function create(viewer: User, input: Input): Competition {
  const sport_id = input.integer('sport_id') ?? 0;
  const sport = sportsById.get(sport_id);
  const start = input.timestamp('start_datetime');
  const community_id = input.integer('community_id') ?? viewer.active_community_id ?? 0;
  if (!sport || start == null || !communitiesById.has(community_id)) throw invalid();
  const name = checkedName(input.text('name'));
  const fields = fieldsIn(input, viewer, null, sport_id);
  const whole = { ...usual(start), community_id, ...fields, name, sport_id };
  const added = competitions.add({ ...whole, ...derived(whole) });
  const { id } = added;
  const entry = {
    id: crypto.randomUUID(),
    competition_id: id,
    status: added.status,
    created_at: clock.now(),
  };
  const competition = competitions.patch(id, { status_history: [entry] });
  noteClubsOf(competition);
  addParticipant(competition, { reference_id: viewer.id, is_admin: true });
  for (const { reference_id } of competition.references) touchClub(reference_id);
  competitionSaved.emit(competition, null);
  publishCompetition(competition, [], null);
  return competition;
}

export function save(before: Competition, viewer: User, input: Input): Competition {
  const fields = fieldsIn(input, viewer, before, before.sport_id);
  const { id } = before;
  const most = fields.participant_max_count ?? before.participant_max_count;
  if (most < Math.min(before.participant_max_count, teamsOf(id).filter(isConfirmed).length))
    throw invalid('too_many_teams');
  const whole = { ...before, ...fields };
  // An ended competition keeps its actual end time, even if the schedule is edited.
  const { end_datetime, fee_currency } = derived(whole);
  const isOver = before.status === CompetitionStatus.Ended;
  const competition = competitions.patch(id, {
    ...fields,
    fee_currency,
    end_datetime: isOver ? before.end_datetime : end_datetime,
  });
  if (fields.references) noteClubsOf(competition);
  if (competition.end_datetime !== before.end_datetime)
    for (const each of participantsOf(id).filter(isUser))
      links.set(each.reference_id!, COMPETITION, id, each.status, competition.end_datetime);
  competitionSaved.emit(competition, before);
  if (competition.name !== before.name) peopleChanged(id);
  publishCompetition(competition, [], before);
  return competitions.get(id)!;
}
