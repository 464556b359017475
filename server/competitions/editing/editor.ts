/*
 * Creates competitions and saves changes to their settings. Both read the input with the same
 * readers, add the fields that follow from the merged result, and store it. Only then do they
 * update what depends on the stored record, such as the club index, and tell listeners and
 * followers. Creating starts from a full set of initial values, whereas saving lays the new fields
 * over the old record and also adjusts links and match times.
 */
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
  SportCompetitionType,
  sportsById,
  MAX_LENGTH,
  type CompetitionSettings,
  type Id,
} from '../../../contract/index.ts';
import { knownCommunity, sportOfLevel } from '../../core/catalogue.ts';
import { clock } from '../../core/clock.ts';
import { invalid } from '../../core/http/errors.ts';
import {
  checkedName,
  Input,
  kept,
  orKept,
  orNull,
  shortText,
  within,
  type Readers,
} from '../../core/http/input.ts';
import { countCreation } from '../../core/http/dailyLimits.ts';
import { links } from '../../core/data/links.ts';
import type { User } from '../../core/data/users.ts';
import { need } from '../../core/auth/permissions.ts';
import { secureRandom } from '../../core/auth/tokens.ts';
import { hostClubsIn, touchClub, mayCreateMeet } from '../../groups/index.ts';
import { given } from '../../core/objects.ts';
import { locationIn } from '../../core/locations.ts';
import { competitionSaved } from '../hooks.ts';
import { INITIAL_FORMAT } from './format.ts';
import { addParticipant, peopleChanged } from '../registration/participantChanges.ts';
import { moveMatches } from '../matches/changes.ts';
import { isConfirmed, isUser } from '../people.ts';
import { notifyOfNewPlans } from '../notifications/plans.ts';
import {
  COMPETITION,
  competitions,
  MOST_TEAMS,
  indexClubsOf,
  participantsOf,
  teamsOf,
  type Competition,
  type CompetitionDocument,
} from '../stored.ts';
import { publishCompetition } from '../live.ts';

const DAY = 86400;
const LONGEST = 366 * DAY;

type References = CompetitionDocument['references'];

/** Reads the hosting club and its tags. Adding a club requires permission to create activities in it. */
function referencesIn(input: Input, viewer: User, before: Competition['references']): References {
  return hostClubsIn(input.records('references'), 'reference_id').map(({ club, link }) => {
    // A club that is attached already keeps the id of its entry and needs no new permission, so an
    // admin without rights in that club can still save the other settings.
    const held = before.find(({ reference_id }) => reference_id === club.id);
    need(held != null || mayCreateMeet(viewer, club));
    const wanted = link.texts('sub_reference');
    // Going through the club's own tags drops unknown ids and keeps the club's order: with tags a,
    // b, c and a wish for c, x, a, the result is a, c.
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

/**
 * A null becomes undefined, which leaves the present value in place, because a team size cannot be
 * empty. A fee can be, so it passes null on.
 */
const size = (input: Input, key: string) => within(input.integer(key), 1, MOST_TEAMS) ?? undefined;
const fee = (input: Input, key: string) => within(input.number(key), 0, Number.MAX_SAFE_INTEGER);

/**
 * Built anew for each request, since levels depend on the sport, and references on the viewer and
 * on the clubs attached so far.
 */
const settings = (viewer: User, before: Competition | null, sportId: Id): Readers<CompetitionSettings> => {
  const level = (input: Input, key: string) => {
    const id = input.integer(key);
    // A level that belongs to another sport is read as null, that is as no limit, and raises no
    // error.
    return id != null && sportOfLevel(id)?.id === sportId ? id : null;
  };
  return {
    name: (input, key) => checkedName(input.text(key)),
    community_id: (input, key) => knownCommunity(input.integer(key)),
    start_datetime: kept('timestamp'),
    duration: (input, key) => within(input.integer(key), 1, LONGEST) ?? undefined,
    registration_start: kept('timestamp'),
    registration_deadline: kept('timestamp'),
    // Null is passed on, so the early bird deadline can be cleared. The start has to remain a
    // number because the end is calculated from it.
    registration_early_bird_deadline: (input, key) => input.timestamp(key),
    participant_type: (input, key) => orKept(CompetitionParticipantType, input.integer(key)),
    participant_max_count: (input, key) => within(input.integer(key), 2, MOST_TEAMS) ?? undefined,
    participant_min_size: size,
    participant_max_size: size,
    participant_min_level: level,
    participant_max_level: level,
    age_group: (input, key) => orNull(MeetAgeGroup, input.text(key)),
    gender: (input, key) => orNull(MeetGender, input.text(key)),
    fee_type: (input, key) => orNull(CompetitionFeeType, input.integer(key)),
    fee_amount: fee,
    fee_early_bird_amount: fee,
    fee_free_agent_amount: fee,
    fee_free_agent_early_bird_amount: fee,
    privacy: (input, key) => orKept(CompetitionPrivacy, input.integer(key)),
    notes: (input, key) => shortText(input.text(key), MAX_LENGTH.notes),
    show_seeds: kept('flag'),
    show_groups: kept('flag'),
    auto_approve_spectators: kept('flag'),
    // A new competition has no clubs yet, so each one named needs permission.
    references: (input) => referencesIn(input, viewer, before?.references ?? []),
  };
};

/** Reads what the competition editor may set. It sends the whole record; the rest is ignored. */
const settingsIn = (input: Input, viewer: User, before: Competition | null, sportId: Id) => ({
  ...input.read(settings(viewer, before, sportId)),
  ...given({ location_id: locationIn(input) }),
});

/** Fields derived from the others. */
const derivedFields = (competition: Pick<Competition, 'start_datetime' | 'duration' | 'community_id'>) => ({
  end_datetime: competition.start_datetime + competition.duration,
  fee_currency: communitiesById.get(competition.community_id)!.currency,
});

/**
 * Gives a value to everything the request may leave out. Unless told otherwise, registration opens
 * now and closes at the start, and the competition lasts one day.
 */
function initialFields(start_datetime: number) {
  const now = clock.now();
  return {
    ...INITIAL_FORMAT,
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

export function createCompetition(viewer: User, input: Input): Competition {
  const sport_id = input.integer('sport_id') ?? 0;
  const sport = sportsById.get(sport_id);
  // The start, the community and the name are read here in addition to the readers, because a new
  // competition has no stored value to fall back on.
  const start = input.timestamp('start_datetime');
  const community_id = input.integer('community_id') ?? viewer.active_community_id ?? 0;
  if (!sport || sport.competition_type === SportCompetitionType.None) throw invalid();
  if (start == null || !communitiesById.has(community_id)) throw invalid();
  const name = checkedName(input.text('name'));
  const fields = settingsIn(input, viewer, null, sport_id);
  // Later parts win: what was read replaces the initial values and the community, and the name and
  // sport settled above come last.
  const whole = { ...initialFields(start), community_id, ...fields, name, sport_id };
  // Derived from the merged record, so that defaults count too: a start of 1000 with a duration of
  // 3600 ends at 4600.
  const added = competitions.add({ ...whole, ...derivedFields(whole) });
  const { id } = added;
  // Input that was refused above does not get this far and is not counted.
  countCreation(viewer.id);
  // The history entry refers to the id that the competition receives when it is added, hence a
  // second write.
  const entry = {
    id: crypto.randomUUID(),
    competition_id: id,
    status: added.status,
    created_at: clock.now(),
  };
  const competition = competitions.patch(id, { status_history: [entry] });
  indexClubsOf(competition);
  // The creator joins as an admin before the news goes out, so listeners already find a
  // participant.
  addParticipant(competition, { reference_id: viewer.id, is_admin: true });
  for (const { reference_id } of competition.references) touchClub(reference_id);
  competitionSaved.emit(competition, null);
  publishCompetition(competition, [], null);
  return competition;
}

/**
 * The caller must have made sure that the viewer may edit this competition; only the permission to
 * add clubs is checked here.
 */
export function saveCompetition(before: Competition, viewer: User, input: Input): Competition {
  const fields = settingsIn(input, viewer, before, before.sport_id);
  const { id } = before;
  const most = fields.participant_max_count ?? before.participant_max_count;
  // The maximum may not fall below the confirmed teams: with 8 places and 6 confirmed, 6 passes
  // and 5 is refused. If 10 are confirmed for 8 places, leaving it at 8 still passes, so other
  // settings can be saved.
  if (most < Math.min(before.participant_max_count, teamsOf(id).filter(isConfirmed).length))
    throw invalid('too_many_teams');
  // The whole record serves only to derive the end and the currency; the patch below writes just
  // the fields that were read.
  const whole = { ...before, ...fields };
  // An ended competition keeps its actual end time, even if the schedule is edited.
  const { end_datetime, fee_currency } = derivedFields(whole);
  const isOver = before.status === CompetitionStatus.Ended;
  const competition = competitions.patch(id, {
    ...fields,
    fee_currency,
    end_datetime: isOver ? before.end_datetime : end_datetime,
  });
  if (fields.references) indexClubsOf(competition);
  // The links of participating users hold a copy of the end time, so they have to follow when it
  // changes.
  if (competition.end_datetime !== before.end_datetime)
    for (const each of participantsOf(id).filter(isUser))
      links.set(each.reference_id!, COMPETITION, id, each.status, competition.end_datetime);
  // Matches move along with the start, but those of an ended competition stay where they are.
  if (competition.start_datetime !== before.start_datetime && !isOver) moveMatches(competition, before);
  competitionSaved.emit(competition, before);
  notifyOfNewPlans(competition, before, viewer.id);
  if (competition.name !== before.name) peopleChanged(id);
  publishCompetition(competition, [], before);
  // Read again because listeners may have stored more in the meantime, as the deadline handler
  // does when it reopens registration.
  return competitions.get(id)!;
}
