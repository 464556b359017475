import type { Id, Uuid } from '../../contract/index.ts';

/**
 * What is summed up, and for whom: a person's activities, matches, mates and opponents; a team's results, and those
 * against each other team.
 */
export type Book = 'activity' | 'match' | 'mate' | 'opponent' | 'team' | 'rival' | 'meeting';

/** One line that a finished match adds to a ledger, and takes back when the match changes. */
export interface Entry {
  book: Book;
  /** A person, or a team of persons. */
  owner: Id;
  /** Who or what else it is about: another person or team, an activity, a match. */
  about: Id | string;
  wins: number;
  points: number;
}

/** A finished match, as far as it counts. Guests and people without a name count nowhere. */
export interface Result {
  match_id: Uuid;
  /** "meet.57" or "competition." and its id. */
  activity: string;
  /** 0 for a draw. */
  winner: 0 | 1 | 2;
  sides: readonly [Side, Side];
}

interface Side {
  users: readonly Id[];
  /** The number of exactly these people together; null when somebody played who is not known. */
  team: Id | null;
}

const WIN = 3;
const OTHERWISE = 1;

export function entries({ match_id, activity, winner, sides }: Result): Entry[] {
  return sides.flatMap(({ users, team }, index): Entry[] => {
    const other = sides[1 - index]!;
    const wins = Number(winner === index + 1);
    const line = (book: Book, owner: Id, about: Id | string): Entry => ({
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
