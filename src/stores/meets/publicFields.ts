import type { Wire } from '../base';

/** A record that clears a meet's private fields, for when the user has lost access to it. */
export function publicFields(refused: Wire): Wire {
  return {
    notes: null,
    participants: [],
    groups: [],
    media: [],
    matches: [],
    kudos: [],
    slots: [],
    payment_transactions: [],
    match_config: null,
    schedule_id: null,
    access_token: '',
    hash: '',
    ...refused,
    not_authorized: true,
  };
}
