import { MeetParticipantStatus, MeetStatus, UserStatus } from '../../contract/index.ts';
import { COMPETITION } from '../competitions/index.ts';
import { clock } from '../core/clock.ts';
import { links } from '../core/data/links.ts';
import { users } from '../core/data/users.ts';
import { areBlocked } from '../core/auth/permissions.ts';
import { playedCompetition } from '../kudos/index.ts';
import { entryOf, isAddedWithoutConsent, MEET, meets, type Meet } from '../meets/index.ts';

const SIX_MONTHS = 183 * 86400;

function wasIn(meet: Meet, userId: number): boolean {
  const entry = entryOf(meet, userId);
  if (!entry) return false;
  return (
    entry.status === MeetParticipantStatus.Approved || entry.is_host || entry.is_coach || entry.is_referee
  );
}

/** Requires consent, or anyone could add a stranger to a one-minute meet in order to review them. */
const hasPlayed = (meet: Meet, userId: number) =>
  wasIn(meet, userId) && !isAddedWithoutConsent(meet, entryOf(meet, userId)!);

function metInMeet(source: number, target: number, since: number): boolean {
  const past = links.of<number>(source, MEET, { min: since, max: clock.now() });
  return meets
    .all(past.map(({ object_id }) => object_id))
    .some((meet) => meet.status !== MeetStatus.Cancelled && wasIn(meet, source) && hasPlayed(meet, target));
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
