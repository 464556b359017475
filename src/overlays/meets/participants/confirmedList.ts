import { MeetParticipantTag, PICKLEBALL_SPORT_ID } from 'contract';
import { areTeamsHidden, duprOf, genderOf, sortByAlphabetical } from '~/components/participants';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { SORT_TYPE, type SortType } from './displayTypes';

const { FeeWaived, Paid, Refunded, Unpaid } = MeetParticipantTag;

export const COLUMNS = 4;
const UNRATED = 99;

export const hasTeeTimes = (meet: Meet): boolean => meet.isGolfTeeTime && meet.slots.length > 0;

const by = (entries: MeetParticipant[], rank: (entry: MeetParticipant) => number) =>
  entries.toSorted((a, b) => rank(a) - rank(b));

/** The confirmed participants in the given order. Equal ones keep the order of the meet. */
export function sortConfirmed(meet: Meet, sort: SortType): MeetParticipant[] {
  const confirmed = meet.approvedParticipants;
  switch (sort) {
    case SORT_TYPE.LastConfirmed:
      return by(confirmed, (entry) => entry.lastStatusUpdatedAt);
    case SORT_TYPE.Alphabetical:
      return sortByAlphabetical(confirmed);
    case SORT_TYPE.Gender:
      return by(confirmed, (entry) => genderOf(entry)?.charCodeAt(0) ?? Number.MAX_SAFE_INTEGER);
    case SORT_TYPE.DUPRSingles:
      return by(confirmed, (entry) => duprOf(entry)?.singles || UNRATED);
    case SORT_TYPE.DUPRDoubles:
      return by(confirmed, (entry) => duprOf(entry)?.doubles || UNRATED);
    case SORT_TYPE.TeeTime:
      return by(confirmed, ({ slot, tags, lastStatusUpdatedAt }) =>
        slot !== null && meet.slots.includes(slot) ? (tags.includes(Unpaid) ? -2 : -1) : lastStatusUpdatedAt,
      );
    default:
      return confirmed;
  }
}

/**
 * How many open places are rendered as empty cells: enough to complete a row, and in an ungrouped list at
 * least a whole row. `before` is the number of participants in the grid that contains them.
 */
export function countEmptyCells(open: number, before: number, isGrouped: boolean): number {
  const least = isGrouped ? 1 : Math.max(COLUMNS, COLUMNS + 1 - before);
  const wanted = Math.ceil((before + least) / COLUMNS) * COLUMNS - before;
  return Math.max(0, Math.min(open, wanted));
}

/** The sort menu. */
export function filterTypes(meet: Meet, now: number): SortType[] {
  const confirmed = meet.approvedParticipants;
  const isPickleball = meet.sportId === PICKLEBALL_SPORT_ID;
  const hasPaymentTags = confirmed.some(({ tags }) =>
    [Paid, FeeWaived, Refunded, Unpaid].some((tag) => tags.includes(tag)),
  );
  const offered: [SortType, unknown][] = [
    [SORT_TYPE.LastConfirmed, true],
    [SORT_TYPE.Alphabetical, true],
    [SORT_TYPE.SkillLevel, true],
    [SORT_TYPE.TeeTime, hasTeeTimes(meet)],
    [SORT_TYPE.Teams, confirmed.some(({ teamId }) => teamId) && !areTeamsHidden(meet, now)],
    [SORT_TYPE.Gender, meet.gender],
    [SORT_TYPE.Payment, meet.userParticipant?.isHost && hasPaymentTags],
    [SORT_TYPE.Courts, true],
    [SORT_TYPE.Positions, meet.sport?.positions.length],
    [SORT_TYPE.Attendance, true],
    [SORT_TYPE.DUPRSingles, isPickleball],
    [SORT_TYPE.DUPRDoubles, isPickleball],
  ];
  return offered.filter(([, isOffered]) => isOffered).map(([sort]) => sort);
}

/** The tab opens on the teams when there are some that the viewer may see. */
export function initialSort(meet: Meet, now: number): SortType {
  const candidates = meet.startDateTime < now ? meet.participants : meet.approvedParticipants;
  const hasTeams = candidates.some(({ teamId }) => teamId) && !areTeamsHidden(meet, now);
  return hasTeams ? SORT_TYPE.Teams : SORT_TYPE.LastConfirmed;
}
