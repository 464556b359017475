import { normaliseCode } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { forbidden, notFound } from '../core/http/errors.ts';
import { need } from '../core/auth/permissions.ts';
import { isHostOf, managesMatches, maySeeMeet } from './people.ts';
import { publicFields } from './records.ts';
import { meets, type Meet } from './stored.ts';

export function existingMeet(id: number): Meet {
  const meet = meets.get(id);
  if (!meet) throw notFound();
  return meet;
}

export const meetByCode = (code: string) => meets.first({ reference_code: normaliseCode(code) });

/** Returns the meet if the viewer may see it. Otherwise throws a 403 with its public fields. */
export function requireVisibleMeet(call: Call, meet: Meet, token: string | null = null): Meet {
  if (!maySeeMeet(call.viewer, meet, token)) throw forbidden({ ...publicFields(meet) });
  return meet;
}

/** The meet in the request path, if the viewer may see it. */
export const visibleMeet = (call: Call): Meet =>
  requireVisibleMeet(call, existingMeet(call.id()), call.input.text('access_token'));

export function hostedMeet(call: Call): Meet {
  const meet = existingMeet(call.id());
  need(isHostOf(meet, call.viewer));
  return meet;
}

export function meetWithManagedMatches(call: Call): Meet {
  const meet = existingMeet(call.id());
  need(managesMatches(meet, call.viewer));
  return meet;
}
