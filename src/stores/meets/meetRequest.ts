import type { Wire } from '../base';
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

export function meetRequest(meet: Meet, participants: Wire[], silent: boolean): object {
  const { endDateTime: end_datetime, locationId } = meet;
  return { ...meet.toJSON(), ...UNSENT, end_datetime, locationId, participants, silent };
}
