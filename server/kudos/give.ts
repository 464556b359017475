/*
 * Takes the whole set of kudos that one user gives in one activity and stores it once. The set is
 * first compared with what is already stored, then checked against the time window, the allowed
 * receivers and the dimensions that suit their roles. All checks come before the first write, so a
 * refused request stores nothing. Only then do the stored kudos go on to street cred, the monthly
 * award job, the notifications and the event.
 */
import { KudoSourceType, kudosFor, sportsById, type Id } from '../../contract/index.ts';
import { event } from '../core/events.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid } from '../core/http/errors.ts';
import { notify } from '../core/live/notify.ts';
import type { User } from '../core/data/users.ts';
import { blockedFor, need } from '../core/auth/permissions.ts';
import type { Activity } from './activities.ts';
import { addToCred } from './cred.ts';
import { awardLater } from './monthlyAwards.ts';
import { gotKudosNotice } from './notices.ts';
import { isAccepted, receiversFor } from './rules.ts';
import { givenBy, kudos, type Kudo } from './stored.ts';

export interface KudoRequest {
  user_id: Id;
  kudo_dimension_id: Id;
}

/** Emitted after kudos are stored. */
export const kudosGiven = event<[activity: Activity, given: readonly Kudo[]]>();

/**
 * Turns each pair into a text such as "7,12", since a Set compares arrays by identity and would
 * find no two pairs equal.
 */
const setOf = (given: readonly (readonly [Id, Id])[]) => new Set(given.map(String));

function notifyReceivers(giver: User, activity: Activity, wishes: readonly KudoRequest[]): void {
  const { kudo_dimensions } = sportsById.get(activity.sport_id)!;
  const hosting = kudo_dimensions.find(({ key }) => key === 'hosting')?.id;
  // Somebody praised for both a serve and hosting counts as a player, so the notice about hosting
  // goes only to people with no other praise, and nobody gets both.
  const players = new Set(
    wishes.filter((wish) => wish.kudo_dimension_id !== hosting).map((wish) => wish.user_id),
  );
  const people = new Set(wishes.map(({ user_id }) => user_id));
  const about = { by: giver.name, activity };
  notify(players, gotKudosNotice, { ...about, isForHosting: false }, giver.id);
  notify(people.difference(players), gotKudosNotice, { ...about, isForHosting: true }, giver.id);
}

/** A user gives kudos once per activity. Idempotent: repeating the same set returns the stored one. */
export function giveKudos(giver: User, activity: Activity, wishes: readonly KudoRequest[]): Kudo[] {
  const wanted = setOf(wishes.map((wish) => [wish.user_id, wish.kudo_dimension_id]));
  const before = givenBy(giver.id, activity);
  // This comes before the checks of time and participation, so a repeated request still succeeds
  // after the window has closed.
  if (before.length) {
    const given = setOf(before.map((kudo) => [kudo.target_user_id, kudo.kudo_dimension_id]));
    if (given.symmetricDifference(wanted).size) throw conflict('kudos_given');
    return before;
  }
  need(activity.people.includes(giver.id));
  if (!isAccepted(activity, clock.now())) throw conflict('not_the_time');
  const receivers = receiversFor(giver.id, activity, blockedFor(giver.id));
  const dimensions = sportsById.get(activity.sport_id)!.kudo_dimensions;
  const isFitting = ({ user_id, kudo_dimension_id }: KudoRequest) =>
    receivers.includes(user_id) &&
    kudosFor(dimensions, activity.roleOf(user_id)).some(({ id }) => id === kudo_dimension_id);
  // A set smaller than the list means a duplicate: three wishes of which two are equal leave a
  // size of 2.
  if (!wishes.length || wanted.size < wishes.length || !wishes.every(isFitting)) throw invalid();

  const given = wishes.map(({ user_id, kudo_dimension_id }) =>
    kudos.add({
      source_type: KudoSourceType.User,
      source_id: giver.id,
      target_user_id: user_id,
      kudo_dimension_id,
      community_id: activity.community_id,
      reference_type: activity.type,
      reference_id: activity.id,
      timestamp: clock.now(),
    }),
  );
  given.forEach(addToCred);
  awardLater(activity.community_id);
  notifyReceivers(giver, activity, wishes);
  kudosGiven.emit(activity, given);
  return given;
}
