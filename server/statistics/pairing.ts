/*
 * Lists the people a user has played with or against, with the number of matches and the share
 * won. The requested type picks a book of the ledger and, for some types, a test on the share of
 * wins. Ledger lines are added up per other person, then tested, sorted and cut to the requested
 * page, in that order, so that pages count what is left after the tests.
 */
import { PairingType, type Id, type PairingRecord } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { oneOf } from '../core/http/input.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import type { TotalKind } from './entries.ts';
import { linesBetween, linesOf, type Line } from './ledger.ts';

const MIN_MATCHES = 3;
/**
 * Both limits belong to the outer kinds: 0.65 is still easy and 0.35 still a challenger. Rivals
 * lie strictly between, so a share fits one of the three opponent kinds.
 */
const [OFTEN, SELDOM] = [0.65, 0.35];

type Results = Pick<Line, 'matches' | 'wins'>;

interface Kind {
  book: TotalKind;
  /** By the share of matches won. A draw against an opponent is half a win. */
  isMeant?: (share: number) => boolean;
}

/** Classifies teammates and opponents by results, which needs a minimum number of matches. */
const KINDS: Record<PairingType, Kind> = {
  [PairingType.Teammates]: { book: 'mate' },
  [PairingType.BestFriends]: { book: 'mate', isMeant: (share) => share >= OFTEN },
  [PairingType.Opponents]: { book: 'opponent' },
  [PairingType.Easy]: { book: 'opponent', isMeant: (share) => share >= OFTEN },
  [PairingType.Rivals]: { book: 'opponent', isMeant: (share) => share < OFTEN && share > SELDOM },
  [PairingType.Challengers]: { book: 'opponent', isMeant: (share) => share <= SELDOM },
};

/** Matches that ended level between two opponents: neither has them as a win. */
function countDraws(user: Id, opponent: Id, sport: Id | null, { matches, wins }: Results): number {
  // The user's losses are the opponent's wins, hence the swapped arguments. With 5 matches, 2 wins
  // and 2 wins for the opponent, 1 draw remains. The sport filter has to match the one used for
  // `matches` and `wins`, or the difference is meaningless.
  const lost = linesBetween('opponent', opponent, user)
    .filter(({ sport_id }) => sport == null || sport_id === sport)
    .reduce((sum, line) => sum + line.wins, 0);
  return matches - wins - lost;
}

/** The most matches first. */
export function pairings(call: Call): PairingRecord[] {
  const { input, viewer } = call;
  const { offset, limit } = input.page(10, 1000);
  const { book, isMeant } = KINDS[oneOf(PairingType, input.text('type') ?? PairingType.Teammates)];
  const sport = input.integer('sport_id');
  const hidden = blockedFor(viewer.id);
  const user = call.id('user');
  if (hidden.has(user)) return [];

  const sums = new Map<Id, Results>();
  for (const { about, sport_id, matches, wins } of linesOf(book, user)) {
    // `about` is converted to a number because the hidden ids and the keys of `sums` are numbers.
    if ((sport != null && sport_id !== sport) || hidden.has(Number(about))) continue;
    const before = sums.get(Number(about)) ?? { matches: 0, wins: 0 };
    sums.set(Number(about), { matches: before.matches + matches, wins: before.wins + wins });
  }
  // Four matches with 2 wins and 1 draw give (2 + 0.5) / 4 = 0.625, a rival. Types without a test
  // accept a single match.
  const isOfKind = ([other, results]: [Id, Results]) => {
    if (!isMeant) return true;
    if (results.matches < MIN_MATCHES) return false;
    const draws = book === 'opponent' ? countDraws(user, other, sport, results) : 0;
    return isMeant((results.wins + draws / 2) / results.matches);
  };
  // `win_pct` leaves draws out, unlike the share tested above. Equal counts are ordered by user
  // id, which keeps the pages from overlapping.
  return [...sums]
    .filter(isOfKind)
    .map(([user_id, { matches, wins }]) => ({ user_id, win_pct: wins / matches, num_matches: matches }))
    .toSorted((a, b) => b.num_matches - a.num_matches || a.user_id - b.user_id)
    .slice(offset, offset + limit);
}
