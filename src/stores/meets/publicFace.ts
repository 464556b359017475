import type { Wire } from '../base';

/** What the device may still hold of a meet that the server no longer shows to the user. */
export function publicFace(refused: Wire): Wire {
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
