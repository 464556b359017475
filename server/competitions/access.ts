/*
 * Finds the competition, match, participant or team that a request names and ends the request with
 * an error if it is missing or the viewer lacks the right to it. Handlers can then use the result
 * without a null check. The readers for parts expect a competition that was obtained, and its
 * access checked, beforehand.
 */
import type { RefusedCompetitionRecord, Uuid } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { forbidden, notFound } from '../core/http/errors.ts';
import { need } from '../core/auth/permissions.ts';
import { isAdminOf, maySeeCompetition } from './people.ts';
import {
  competitions,
  matches,
  participants,
  teams,
  type Competition,
  type Match,
  type Participant,
  type Team,
} from './stored.ts';

/** The public fields of a private competition. */
function publicFields(competition: Competition): RefusedCompetitionRecord {
  // The fields are picked by name, so one that is added to competitions later stays out of the
  // refusal until it is listed here.
  const { id, name, privacy, sport_id, community_id, start_datetime, duration } = competition;
  return { not_authorized: true, id, name, privacy, sport_id, community_id, start_datetime, duration };
}

export function existingCompetition(id: Uuid): Competition {
  const competition = competitions.get(id);
  if (!competition) throw notFound();
  return competition;
}

export function requireVisibleCompetition(call: Call, competition: Competition): Competition {
  if (!maySeeCompetition(call.viewer, competition, call.input.text('access_token')))
    throw forbidden({ ...publicFields(competition) });
  return competition;
}

/** The competition in the request path, if the viewer may see it. */
export const visibleCompetition = (call: Call): Competition =>
  requireVisibleCompetition(call, existingCompetition(call.param('id')));

export function administeredCompetition(call: Call): Competition {
  const competition = existingCompetition(call.param('id'));
  need(isAdminOf(competition, call.viewer));
  return competition;
}

type Part = Match | Participant | Team;
/**
 * The outer call fixes the collection and the name of the path parameter; the inner one runs for
 * each request.
 */
const partIn =
  <P extends Part>(collection: { get(id: Uuid): P | null }, name: string) =>
  (call: Call, { id }: Competition): P => {
    const part = collection.get(call.param(name));
    // A part of another competition counts as missing, so rights in one do not reach into another.
    // A null part gives undefined here and fails the same comparison.
    if (part?.competition_id !== id) throw notFound();
    return part;
  };

export const matchIn = partIn<Match>(matches, 'match');
export const participantIn = partIn<Participant>(participants, 'participant');
export const teamIn = partIn<Team>(teams, 'team');
