/*
 * Computes a club's statistics for a timeframe, either as a full summary or as one ranking. The
 * timeframe first becomes a pair of instants in the club's time zone, and that period is passed to
 * the hooks that supply play, kudos and sport stats. Rankings are then reduced to current members
 * and sorted. Nothing is stored here, so results follow the clock and the membership at the time
 * of the call.
 */
import {
  communitiesById,
  GroupStatisticsDimensions,
  GroupStatisticsTimeframe,
  instantAt,
  sportsById,
  SportStatType,
  wallTimeAt,
  type ClubRankingEntry,
  type ClubStatisticRecord,
} from '../../contract/index.ts';
import { clock } from '../core/clock.ts';
import { invalid } from '../core/http/errors.ts';
import {
  competitionPlayOfClub,
  kudosOfClub,
  playOfClub,
  statsOfClub,
  type ClubPlay,
  type Period,
} from './hooks.ts';
import { membersOf, type Club } from './clubs.ts';

const Timeframe = GroupStatisticsTimeframe;
const Dimension = GroupStatisticsDimensions;
/**
 * Limits the rankings inside a summary. `ranking` returns the whole list.
 */
const BEST = 10;

/** The timeframe's period in the club's time zone. */
export function periodOf(timeframe: GroupStatisticsTimeframe, now: number, zone: string): Period {
  const { year, month, day, timeOfDay } = wallTimeAt(now, zone);
  // The month may be 0 or less: in January, `month - 1` is 0 and instantAt resolves it to December
  // of the previous year.
  const firstOf = (ofYear: number, ofMonth: number) =>
    instantAt({ year: ofYear, month: ofMonth, day: 1 }, 0, zone);
  switch (timeframe) {
    case Timeframe.CurrentMonth:
      return { from: firstOf(year, month), to: now };
    case Timeframe.LastMonth:
      return { from: firstOf(year, month - 1), to: firstOf(year, month) };
    case Timeframe.Last3Months: {
      // Three months before 31 May is the last day of February.
      const lastDay = new Date(Date.UTC(year, month - 3, 0)).getUTCDate();
      // Date.UTC counts months from 0 and treats day 0 as the last day of the month before. For 31
      // May 2027 that is Date.UTC(2027, 2, 0), 28 February, so the day becomes 28. Without the
      // clamp the date would not exist.
      const date = { year, month: month - 3, day: Math.min(day, lastDay) };
      return { from: instantAt(date, timeOfDay, zone), to: now };
    }
    case Timeframe.YTD:
      return { from: firstOf(year, 1), to: now };
    case Timeframe.LastYear:
      return { from: firstOf(year - 1, 1), to: firstOf(year, 1) };
    case Timeframe.AllTime:
      return { from: 0, to: now };
  }
}

const periodIn = (club: Club, timeframe: GroupStatisticsTimeframe) =>
  periodOf(timeframe, clock.now(), communitiesById.get(club.community_id)!.timezone);

/** Rankings omit former members. */
function ranked(entries: readonly ClubRankingEntry[], members: ReadonlySet<number>): ClubRankingEntry[] {
  // Equal values are ordered by the lower user id, which keeps the order stable between calls.
  return entries
    .filter(({ user_id }) => members.has(user_id))
    .toSorted((a, b) => b.value - a.value || a.user_id - b.user_id);
}

/** Meets and competitions combined. */
function playIn({ id }: Club, period: Period): ClubPlay {
  const [meets, competitions] = [playOfClub(id, period), competitionPlayOfClub(id, period)];
  // Someone with 3 from meets and 2 from competitions becomes one entry of 5, not two entries.
  const players = new Map<number, number>();
  for (const { user_id, value } of [...meets.players, ...competitions.players])
    players.set(user_id, (players.get(user_id) ?? 0) + value);
  // Spots are added before any ratio is taken, so large activities weigh more: 30 of 40 and 5 of
  // 10 give 35 of 50, a rate of 0.7.
  return {
    activities: meets.activities + competitions.activities,
    spots: meets.spots + competitions.spots,
    taken: meets.taken + competitions.taken,
    players: [...players].map(([user_id, value]) => ({ user_id, value })),
  };
}

export function summary(club: Club, timeframe: GroupStatisticsTimeframe): ClubStatisticRecord[] {
  const period = periodIn(club, timeframe);
  const members = new Set(membersOf(club.id));
  const sport = sportsById.get(club.sport_id)!;
  const play = playIn(club, period);
  // Kept at full length because its size is the active member count. It is cut to BEST only for
  // the ranking.
  const players = ranked(play.players, members);
  const best = (entries: readonly ClubRankingEntry[]) => ranked(entries, members).slice(0, BEST);
  const one = (dimension: GroupStatisticsDimensions, value: number | ClubRankingEntry[], about?: number) => ({
    dimension,
    reference_id: about ?? null,
    value,
  });
  // With no spots the fill rate is 0, which avoids dividing by zero. Activities and spots still
  // include what former members played, as only the rankings are filtered.
  return [
    one(Dimension.FillRate, play.spots ? play.taken / play.spots : 0),
    one(Dimension.ActivitiesCount, play.activities),
    one(Dimension.ActiveMembersCount, players.length),
    one(Dimension.MostActiveRankings, players.slice(0, BEST)),
    ...sport.kudo_dimensions.map(({ id }) =>
      one(Dimension.KudoRankings, best(kudosOfClub(club.id, period, id)), id),
    ),
    // Nobody wants to lead the list of errors.
    ...sport.stats
      .filter(({ type }) => type !== SportStatType.Negative)
      .map(({ id }) => one(Dimension.StatRankings, best(statsOfClub(club.id, period, id)), id)),
  ];
}

export function ranking(
  club: Club,
  dimension: GroupStatisticsDimensions,
  timeframe: GroupStatisticsTimeframe,
  about: number | null,
): ClubRankingEntry[] {
  const period = periodIn(club, timeframe);
  const members = new Set(membersOf(club.id));
  // This ranking needs no reference id, so it is handled before the check for one.
  if (dimension === Dimension.MostActiveRankings) return ranked(playIn(club, period).players, members);
  if (about == null) throw invalid();
  if (dimension === Dimension.KudoRankings) return ranked(kudosOfClub(club.id, period, about), members);
  if (dimension === Dimension.StatRankings) return ranked(statsOfClub(club.id, period, about), members);
  // The remaining dimensions are single numbers and have no ranking.
  throw invalid();
}
