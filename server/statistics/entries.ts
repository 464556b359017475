import type { Id, Uuid } from '../../contract/index.ts';

/**
 * The kinds of totals. Per user: activities, matches, teammates and opponents. Per team: overall results, and
 * results against each other team.
 */
export type TotalKind = 'activity' | 'match' | 'mate' | 'opponent' | 'team' | 'rival' | 'meeting';

/** One ledger entry of a finished match. It is reversed when the match changes. */
export interface Entry {
  book: TotalKind;
  /** A user id or a team id. */
  owner: Id;
  /** The subject of the entry: another user or team, an activity or a match. */
  about: Id | string;
  wins: number;
  points: number;
}

/** The data of a finished match that statistics use. Guests and anonymous players are not counted. */
export interface Result {
  match_id: Uuid;
  /** "meet.57" or "competition.<id>". */
  activity: string;
  /** 0 for a draw. */
  winner: 0 | 1 | 2;
  sides: readonly [Side, Side];
}

interface Side {
  users: readonly Id[];
  /** The id of the team with exactly these users. Null if any player is anonymous. */
  team: Id | null;
}

const WIN = 3;
const OTHERWISE = 1;

export function entriesOfMatch({ match_id, activity, winner, sides }: Result): Entry[] {
  return sides.flatMap(({ users, team }, index): Entry[] => {
    const other = sides[1 - index]!;
    const wins = Number(winner === index + 1);
    const line = (book: TotalKind, owner: Id, about: Id | string): Entry => ({
      book,
      owner,
      about,
      wins,
      points: book === 'team' || book === 'rival' ? (wins ? WIN : OTHERWISE) : 0,
    });
    const ofPeople = users.flatMap((user) => [
      line('activity', user, activity),
      line('match', user, match_id),
      ...users.filter((mate) => mate !== user).map((mate) => line('mate', user, mate)),
      ...other.users.map((opponent) => line('opponent', user, opponent)),
    ]);
    if (team == null) return ofPeople;
    const against =
      other.team == null ? [] : [line('rival', team, other.team), line('meeting', team, match_id)];
    return [...ofPeople, line('team', team, ''), ...against];
  });
}
