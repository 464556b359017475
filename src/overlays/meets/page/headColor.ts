import { MeetParticipantStatus, MeetStatus } from 'contract';
import { Colors } from '~/common/colors';
import type { Meet } from '~/stores/meets';

const { Approved, Declined, Spectator } = MeetParticipantStatus;

/** The header colour for the user's status. */
export function headColor({ isInClub, status, userParticipant: own }: Meet): string {
  if (status === MeetStatus.Cancelled) return Colors.PALERED;
  if (!own) return isInClub ? Colors.YELLOW : Colors.LIGHTGRAY;
  if (own.status === Declined) return Colors.LIGHTGRAY;
  if (own.status === Approved || own.hasRole || own.isPaymentCollector) return Colors.GREEN;
  return own.status === Spectator ? Colors.LIGHTGRAY : Colors.YELLOW;
}
