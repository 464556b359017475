/*
 * Divides confirmed participants into titled blocks. `groupingOf` translates a sort into a
 * `Grouping`, which holds the ordered groups and a function that finds an entry's value;
 * `participantsBySortType` makes a block for each group and files every entry under its value or
 * in the rest. `averageLevel` stands apart and rates a single team. No state is kept between
 * calls, and the titles are looked up each time.
 */
import { MEET_PARTICIPANT_TEAMS, MeetParticipantTag, type Sport } from 'contract';
import i18n from '~/common/i18n';
import { genderOf, sortByAlphabetical, sportLevelOf, teeTime } from '~/components/participants';
import { GENDERS } from '~/components/players/choices';
import { courtLabel } from '~/components/sports/courtLabel';
import { levelName, positionName } from '~/components/sports/sportNames';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { courtWord, SORT_TYPE, type SortType, tagName } from './displayTypes';

const Tag = MeetParticipantTag;
/** An entry is in the first group whose tag it has: "cash" and "digital" only say how somebody pays. */
const PAYMENT_TAGS = [
  Tag.Unpaid,
  Tag.Paid,
  Tag.Membership,
  Tag.PunchCard,
  Tag.FeeWaived,
  Tag.Refunded,
  Tag.Cash,
  Tag.Digital,
];
/**
 * The order is also the priority: an entry with both `Late` and `CheckedIn` is listed as checked
 * in.
 */
const ATTENDANCE_TAGS = [Tag.CheckedIn, Tag.Late, Tag.NoShow, Tag.Excused, Tag.Dropper];
/**
 * Stands in for a missing level in a team's average, so that unrated players do not pull it
 * towards zero.
 */
const UNRATED_LEVEL = 3;

/** The block of those without a team, a court, a tee time and so on. It comes last. */
export const NO_GROUP = '0';

export interface Block {
  /**
   * Holds the sort as well as the value, so the same value under another sort gives another id.
   * The colon keeps it distinct from `NO_GROUP`.
   */
  id: string;
  title: string;
  participants: MeetParticipant[];
}

interface Grouping {
  /** In the order of the blocks. */
  groups: readonly (readonly [value: string | number, title: string])[];
  /**
   * Must return the very value used in `groups`, including its type, since a map looks it up: 1
   * does not find '1'. Null, undefined and unknown values lead to the last block.
   */
  valueOf: (entry: MeetParticipant) => string | number | null | undefined;
  /** The title of the last block. */
  rest: string;
}

const byTags = (tags: readonly MeetParticipantTag[]): Grouping => ({
  groups: tags.map((tag) => [tag, tagName(tag)]),
  // Searches in the order of `tags`, not of the entry's own tags, so an entry tagged cash and paid
  // lands under `Paid`.
  valueOf: (entry) => tags.find((tag) => entry.tags.includes(tag)),
  rest: i18n.s('MeetDetailParticipantsTeamsComponent:not_tagged'),
});

function groupingOf(meet: Meet, sport: Sport, sort: SortType): Grouping | null {
  switch (sort) {
    case SORT_TYPE.Teams:
      return {
        groups: MEET_PARTICIPANT_TEAMS.map((team) => [team, i18n.s(`teams:${team}`)]),
        valueOf: (entry) => entry.teamId,
        rest: i18n.s('MeetDetailParticipantsTeamsComponent:no_team'),
      };
    case SORT_TYPE.Courts: {
      // Only courts in use get a block. `|| []` makes `flatMap` skip entries without a court: 3,
      // null, 1, 3 becomes the set of 3 and 1, sorted below to 1, 3.
      const courts = new Set(meet.approvedParticipants.flatMap(({ sublocation }) => sublocation || []));
      // Courts count from 1 but `courtLabel` is given an index from 0, so court 3 asks for label
      // 2. The block keeps the value 3, which is what the entries hold.
      return {
        groups: [...courts].toSorted((a, b) => a - b).map((court) => [court, courtLabel(sport, court - 1)]),
        valueOf: (entry) => entry.sublocation,
        rest: i18n.s('MeetDetailParticipantsTeamsComponent:no_court', { court: courtWord(sport) }),
      };
    }
    case SORT_TYPE.Gender:
      return {
        groups: GENDERS.map(({ value, label }) => [value, i18n.s(label)]),
        valueOf: genderOf,
        rest: i18n.s('common:unspecified'),
      };
    case SORT_TYPE.Payment:
      return byTags(PAYMENT_TAGS);
    case SORT_TYPE.Attendance:
      return byTags(ATTENDANCE_TAGS);
    case SORT_TYPE.Positions:
      return {
        groups: sport.positions.map((position) => [position.id, positionName(sport, position)]),
        valueOf: (entry) => entry.positionId,
        rest: i18n.s('MeetDetailParticipantsTeamsComponent:no_position'),
      };
    case SORT_TYPE.SkillLevel:
      return {
        groups: sport.levels.map((level) => [level.id, levelName(sport, level)]),
        valueOf: (entry) => sportLevelOf(sport, entry)?.id,
        rest: i18n.s('MeetDetailParticipantsTeamsComponent:no_level'),
      };
    // Blocks come from the meet's slots, so an entry whose slot is not among them falls into the
    // last block.
    case SORT_TYPE.TeeTime:
      return {
        groups: meet.slots.map((slot) => [slot, teeTime(slot)]),
        valueOf: (entry) => entry.slot,
        rest: i18n.s('MeetDetailParticipantsTeamsComponent:no_tee_time'),
      };
    default:
      return null;
  }
}

/** The confirmed list in blocks, empty ones included; null for a sort that has no groups. */
export function participantsBySortType(
  meet: Meet,
  confirmed: readonly MeetParticipant[],
  sort: SortType,
): Block[] | null {
  // Without a sport the result is null for every sort, even for those such as teams that do not
  // depend on it.
  const grouping = meet.sport && groupingOf(meet, meet.sport, sort);
  if (!grouping) return null;
  const rest: Block = { id: NO_GROUP, title: grouping.rest, participants: [] };
  // A map keeps the order of insertion, so the blocks come out in the order of `groups` wherever
  // the entries fall.
  const blocks = new Map<unknown, Block>(
    grouping.groups.map(([value, title]) => [value, { id: `${sort}:${value}`, title, participants: [] }]),
  );
  // Tee times keep the order that the caller passed in; other sorts are alphabetical within each
  // block.
  for (const entry of sort === SORT_TYPE.TeeTime ? confirmed : sortByAlphabetical(confirmed))
    (blocks.get(grouping.valueOf(entry)) ?? rest).participants.push(entry);
  return [...blocks.values(), rest];
}

/** The sport's level at the rounded average of a team, if it has one there. */
export function averageLevel(sport: Sport, team: readonly MeetParticipant[]) {
  // Levels 4 and 2 with one unrated player give (4 + 2 + 3) / 3 = 3. A level whose value is 0 also
  // counts as unrated here.
  const sum = team.reduce((total, entry) => total + (sportLevelOf(sport, entry)?.value || UNRATED_LEVEL), 0);
  // An empty team is divided by 1 and averages 0 instead of NaN. Halves round up: 3.5 becomes 4.
  const average = Math.round(sum / (team.length || 1));
  return sport.levels.find(({ value }) => value === average);
}
