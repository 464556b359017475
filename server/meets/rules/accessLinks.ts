import { MeetParticipantStatus, type Id } from '../../../contract/index.ts';
import { isGone, takesNoSpot, type SpotEntry } from './spots.ts';

/**
 * What a changed entry does to the user's access link, by who changed it. Somebody whom a host removed can't use the
 * link, and has to ask, until a host lets them in.
 */
const EFFECTS = {
  user: { out: null, asks: null, withoutSpot: null, in: 'restore' },
  host: { out: 'revoke', asks: null, withoutSpot: 'restore', in: 'restore' },
  server: { out: null, asks: null, withoutSpot: 'restore', in: 'restore' },
} as const;

type Entry = Pick<SpotEntry, 'status' | 'is_host' | 'is_coach' | 'is_referee' | 'is_payment_collector'>;

function stateOf(entry: Entry | undefined): keyof (typeof EFFECTS)['user'] {
  if (!entry || isGone(entry)) return 'out';
  if (entry.status === MeetParticipantStatus.Requested) return 'asks';
  return takesNoSpot(entry.status) ? 'withoutSpot' : 'in';
}

/** `entry` is absent once it is deleted. */
export function accessLinkEffect(userId: Id, entry: Entry | undefined, by: Id | null) {
  const changedBy = by === userId ? 'user' : by == null ? 'server' : 'host';
  return EFFECTS[changedBy][stateOf(entry)];
}
