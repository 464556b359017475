/*
 * Registers the endpoints that read ratings, link, refresh or unlink an account, and check or
 * submit matches. Eligibility looks up the links at request time, so unlinking affects later
 * checks. A submission is stored as an integration on the match itself through `keep`, where a
 * repeated request finds it and changes nothing.
 */
import { randomUUID } from 'node:crypto';
import {
  DUPRIntegrationStatus,
  DUPRMatchType,
  MatchIntegrationType,
  UserPermissions,
  type MatchIntegrationRecord,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid, notFound } from '../core/http/errors.ts';
import { atMost, oneOf, type Input } from '../core/http/input.ts';
import { users, type User } from '../core/data/users.ts';
import { areBlocked, isSelf, may, need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { publish } from '../core/live/publish.ts';
import { clubPage } from './clubPage.ts';
import { eligibility } from './eligibility.ts';
import { linkAccount, ratings } from './links.ts';
import { loginPage } from './loginPage.ts';
import { ratedMatch, type RatedMatch } from './matches.ts';
import { accountWith, isAccount } from './service.ts';

/** The number of matches in the largest draw. */
const MOST = 1000;
const { DUPR } = MatchIntegrationType;
const { NotEligible, Submitted } = DUPRIntegrationStatus;
const { DUPRSubmit, DUPRSubmitAll, DUPRSync } = UserPermissions;

/** The user in the request path: the viewer, or anyone for staff with DUPRSync. */
function requestedUser(call: Call): User {
  const user = users.get(call.id('user'));
  // Permission comes before existence, so a viewer without DUPRSync is refused alike for known and
  // unknown ids.
  need(isSelf(call.viewer, call.id('user')) || may(call.viewer, DUPRSync));
  if (!user) throw notFound();
  return user;
}

/** The user's own record includes the ratings, so it must be reloaded. */
const publishUser = (userId: number) => publish('load_user', {}, { users: [userId] });

const checkEligibility = (match: RatedMatch) => eligibility(match, (userId) => ratings.get(userId) != null);

function matchesIn(input: Input): RatedMatch[] {
  // Duplicates must go before submission: the matches are all loaded before the first is
  // submitted, so a second copy could still hold the old integrations and be submitted again. A
  // single id without a rated match fails the whole request.
  return [...new Set(atMost(input.texts('match_ids'), MOST))].map((id) => {
    const match = ratedMatch(id);
    if (!match) throw notFound();
    return match;
  });
}

/** Submits a result to the rating service, at most once. */
function submitMatch(match: RatedMatch, viewer: User, data: object): DUPRIntegrationStatus {
  const isOurs = ({ type }: Pick<MatchIntegrationRecord, 'type'>) => type === DUPR;
  // Tested before eligibility, so a submitted match stays Submitted even if one of its players has
  // unlinked since.
  if (match.integrations.some((held) => isOurs(held) && held.status === Submitted)) return Submitted;
  if (!checkEligibility(match).is_eligible) return NotEligible;
  // `keep` receives the complete list, so integrations of other types are carried over, while an
  // earlier one of this type is replaced.
  match.keep([
    ...match.integrations.filter((held) => !isOurs(held)),
    {
      id: randomUUID(),
      type: DUPR,
      external_id: randomUUID().slice(0, 8).toUpperCase(),
      status: Submitted,
      data,
      created_by: viewer.id,
      created_at: clock.now(),
    },
  ]);
  return Submitted;
}

export function duprRoutes(on: Routes): void {
  loginPage(on);
  clubPage(on);

  on.get('/dupr/ratings', ({ input, viewer }) =>
    ratings
      .all(new Set(atMost(input.integers('user_ids'), MOST)))
      .filter(({ id }) => !areBlocked(viewer.id, id))
      .map(({ id: user_id, updated_at: _at, ...rating }) => ({ user_id, ...rating })),
  );

  on.post('/dupr/login', ({ viewer, input }) => {
    linkAccount(viewer.id, accountWith(input.text('token') ?? ''));
    publishUser(viewer.id);
  });

  on.put('/dupr/:user/sync', (call) => {
    const user = requestedUser(call);
    const wanted = call.input.text('dupr_id')?.trim().toUpperCase();
    // Naming an account takes DUPRSync, even for the viewer's own link. A missing or blank dupr_id
    // falls through to the account already linked, whose ratings are then refreshed.
    if (wanted) need(may(call.viewer, DUPRSync));
    if (wanted && !isAccount(wanted)) throw invalid();
    const account = wanted || ratings.get(user.id)?.dupr_id;
    if (!account) throw conflict('not_connected');
    linkAccount(user.id, account);
    publishUser(user.id);
  });

  on.del('/dupr/:user', (call) => {
    const user = requestedUser(call);
    ratings.remove(user.id);
    publishUser(user.id);
  });

  // Matches that the viewer may not see are dropped without an error, so the reply can be shorter
  // than the list of ids.
  on.post('/dupr/eligibility', ({ viewer, input }) =>
    matchesIn(input)
      .filter((match) => match.isSeenBy(viewer) || may(viewer, DUPRSubmitAll))
      .map(checkEligibility),
  );

  on.post('/dupr/submission', ({ viewer, input }) => {
    const match_type = oneOf(DUPRMatchType, input.text('match_type'));
    const data = { match_type, split_sets: input.flag('split_sets') ?? false };
    return matchesIn(input).map((match) => {
      need(may(viewer, DUPRSubmitAll) || (may(viewer, DUPRSubmit) && match.isOrganisedBy(viewer)));
      // A match whose start equals the current time already passes.
      if (match.starts > clock.now()) throw conflict('not_started');
      return { match_id: match.id, status: submitMatch(match, viewer, data) };
    });
  });
}
