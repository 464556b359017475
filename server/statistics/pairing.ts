import { PairingType, type PairingRecord } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { oneOf } from '../core/http/input.ts';
import { blockedFor } from '../core/auth/permissions.ts';
import type { TotalKind } from './entries.ts';
import { linesOf } from './ledger.ts';

const MIN_MATCHES = 3;
const [OFTEN, SELDOM] = [0.65, 0.35];

interface Kind {
  book: TotalKind;
  isMeant?: (share: number) => boolean;
}

/** Classifies teammates and opponents by win rate, which needs a minimum number of matches. */
const KINDS: Record<PairingType, Kind> = {
  [PairingType.Teammates]: { book: 'mate' },
  [PairingType.BestFriends]: { book: 'mate', isMeant: (share) => share >= OFTEN },
  [PairingType.Opponents]: { book: 'opponent' },
  [PairingType.Easy]: { book: 'opponent', isMeant: (share) => share >= OFTEN },
  [PairingType.Rivals]: { book: 'opponent', isMeant: (share) => share < OFTEN && share > SELDOM },
  [PairingType.Challengers]: { book: 'opponent', isMeant: (share) => share <= SELDOM },
};

/** The most matches first. */
export function pairings(call: Call): PairingRecord[] {
  const { input, viewer } = call;
  const { offset, limit } = input.page(10, 1000);
  const { book, isMeant } = KINDS[oneOf(PairingType, input.text('type') ?? PairingType.Teammates)];
  const sport = input.integer('sport_id');
  const hidden = blockedFor(viewer.id);
  if (hidden.has(call.id('user'))) return [];

  const sums = new Map<number, { matches: number; wins: number }>();
  for (const { about, sport_id, matches, wins } of linesOf(book, call.id('user'))) {
    if ((sport != null && sport_id !== sport) || hidden.has(Number(about))) continue;
    const before = sums.get(Number(about)) ?? { matches: 0, wins: 0 };
    sums.set(Number(about), { matches: before.matches + matches, wins: before.wins + wins });
  }
  return [...sums]
    .map(([user_id, { matches, wins }]) => ({ user_id, win_pct: wins / matches, num_matches: matches }))
    .filter(({ win_pct, num_matches }) => !isMeant || (num_matches >= MIN_MATCHES && isMeant(win_pct)))
    .toSorted((a, b) => b.num_matches - a.num_matches || a.user_id - b.user_id)
    .slice(offset, offset + limit);
}
