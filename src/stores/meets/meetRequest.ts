import { sameWallTime } from 'contract';
import { changesOf, type DependentFields, together, type Wire } from '../base';
import type { Meet } from './Meet';

/** Server-only and client-only fields, which are left out of a save. */
const UNSENT = {
  hash: undefined,
  access_token: undefined,
  calendar_event_id: undefined,
  media: undefined,
  match_config: undefined,
  payment_transactions: undefined,
};

/** The settings of meets and schedules that only make sense together. */
export const DEPENDENT_SETTINGS: DependentFields = {
  ...together('fee_type', 'fee_amount', 'fee_currency'),
  ...together('min_sport_level_value', 'max_sport_level_value', 'sport_level_basis'),
  sport_format_id: ['duration', 'num_players'],
};

const DEPENDENT: DependentFields = {
  ...DEPENDENT_SETTINGS,
  // The time was chosen in this community's time zone, and the place is there.
  community_id: ['start_datetime', 'location'],
  // A listing without a club is public.
  type: ['privacy'],
};

function recordOf(meet: Meet): Wire {
  const { endDateTime: end_datetime, locationId } = meet;
  return { ...meet.toJSON(), end_datetime, locationId };
}

/** If another host has moved the meet to another time zone meanwhile, a new start keeps its time of day. */
function startWhereHeld(meet: Meet, held: Meet | undefined, changes: Wire): Wire {
  const [chosen, current] = [meet.community, held?.community];
  if (!changes.start_datetime || changes.community_id || !chosen || !current) return {};
  const start_datetime = sameWallTime(meet.startDateTime, chosen.timezone, current.timezone);
  return { start_datetime, end_datetime: start_datetime + meet.duration };
}

/** `held` is the cached meet, which live updates keep current while a form is open. */
export function meetRequest(
  meet: Meet,
  held: Meet | undefined,
  participants: Wire[],
  silent: boolean,
): object {
  const changes = changesOf(meet, recordOf, DEPENDENT);
  return { ...changes, ...startWhereHeld(meet, held, changes), ...UNSENT, participants, silent };
}
