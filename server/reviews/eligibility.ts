import { UserStatus } from '../../contract/index.ts';
import { COMPETITION } from '../competitions/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import { users } from '../core/data/users.ts';
import { areBlocked } from '../core/auth/permissions.ts';
import { playedCompetition, playedMeet } from '../kudos/index.ts';
import { entryOf, isIn, MEET, meets, type Meet } from '../meets/index.ts';

const SIX_MONTHS = 183 * 86400;

/** Includes no-shows, whom others may warn about. */
function wasExpected(meet: Meet, userId: number): boolean {
  const entry = entryOf(meet, userId);
  return entry != null && isIn(entry);
}

/** The author must have come: a host's no-shows could otherwise take revenge. */
function metInMeet(source: number, target: number, since: number): boolean {
  const past = links.of<number>(source, MEET, { min: since, max: clock.now() });
  return meets
    .all(past.map(({ object_id }) => object_id))
    .some((meet) => playedMeet(meet).people.includes(source) && wasExpected(meet, target));
}

function metInCompetition(a: number, b: number, since: number): boolean {
  const past = links.of<string>(a, COMPETITION, { min: since, max: clock.now() });
  return past.some(({ object_id }) => {
    const people = playedCompetition(object_id)?.people;
    return people?.includes(a) && people.includes(b);
  });
}

/** A user may review only someone with whom they played in the last six months. */
export function mayReview(source: number, target: number): boolean {
  if (source === target || users.get(target)?.status !== UserStatus.Active) return false;
  const since = clock.now() - SIX_MONTHS;
  return (
    !areBlocked(source, target) &&
    (metInMeet(source, target, since) || metInCompetition(source, target, since))
  );
}
