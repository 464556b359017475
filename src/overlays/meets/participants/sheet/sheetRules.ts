import {
  type ExternalReferenceRecord,
  fillsFromWaitlist,
  MeetParticipantStatus,
  MeetStatus,
  PLAYERS_PER_TEE_TIME,
} from 'contract';
import { isGuest, isLinked, isPastAfter24Hours, isRoleHolder, placesTaken } from '~/components/participants';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { type ReservedSpot } from '../UpsertReservedSpotComponent';
import { hasTeeTimes } from '../confirmedList';

const { Hold, Spectator } = MeetParticipantStatus;

export const isOnlyHost = (meet: Meet, entry: MeetParticipant): boolean =>
  entry.isHost && !meet.participants.some((other) => other !== entry && other.isHost);

/** Nobody can be confirmed into a tee time that has its four players. */
export const isGolfFullSlot = (meet: Meet, { isConfirm, slot }: MeetParticipant): boolean =>
  meet.isGolfTeeTime && !isConfirm && slot !== null && placesTaken(meet, slot) >= PLAYERS_PER_TEE_TIME;

/** What the signed-in user sees and may do in the sheet on one participant. */
export function sheetContents(meet: Meet, entry: MeetParticipant, now: number) {
  const { isPast, userParticipant: own } = meet;
  const isHost = own?.isHost ?? false;
  const isManagerView = !entry.isInvited && !entry.isMaybe && (isHost || (own?.isPaymentCollector ?? false));
  const isCancelled = meet.status === MeetStatus.Cancelled;
  const canManage = isManagerView && isHost && !entry.isDeclined && !isCancelled;
  const isOwnGuest = isGuest(entry) && entry.referenceId === own?.referenceId;
  // Guests who have left stay listed only for their payment.
  const isOpenGuest = isOwnGuest && !isPast && !entry.isDeclined;
  const canChange = !isCancelled && (isHost ? !isPastAfter24Hours(meet, now) : isOpenGuest);
  return {
    edit: canChange && !isLinked(entry),
    remove: canChange && !isOnlyHost(meet, entry),
    roles: canManage && isLinked(entry) && (!isPast || entry.isReferee),
    status: canManage && !isPast,
    golf: canManage && hasTeeTimes(meet),
    team: canManage && !hasTeeTimes(meet) && entry.isConfirm && !isPast,
    court: canManage && !isPast,
    tagsAndReceipt: isManagerView,
  };
}

/**
 * The status that a press on the tile of `tile` sets; null when the tile is disabled. Pressing a role holder's current
 * status takes them out of play and keeps their roles.
 */
export function statusAfterPress(
  entry: MeetParticipant,
  tile: MeetParticipantStatus,
): MeetParticipantStatus | null {
  if (entry.status === tile) return isRoleHolder(entry) ? Spectator : null;
  return tile === Hold && isRoleHolder(entry) ? null : tile;
}

/**
 * Whether somebody who waits gets this participant's spot as soon as it is free. Golfers wait on hold for their tee time.
 * Whoever waits although there is room was put there by a host, and doesn't get the spot of the next who is.
 */
export function givesSpotAway(
  meet: Meet,
  { isConfirm, slot }: MeetParticipant,
  status: MeetParticipantStatus,
  now: number,
): boolean {
  const isFull =
    meet.isFull || (hasTeeTimes(meet) && slot !== null && placesTaken(meet, slot) >= PLAYERS_PER_TEE_TIME);
  return (
    isConfirm &&
    // A host may have let in more players than there are spots.
    meet.approvedParticipants.length <= meet.numPlayers &&
    (isFull || status === Spectator) &&
    meet.participants.some(
      (other) => other.isWaitlist || (other.isHold && other.slot !== null && other.slot === slot),
    ) &&
    fillsFromWaitlist(meet.startDateTime, meet.autoApproval, now)
  );
}

/** The filled fields of the spot form; null when all are empty. */
export function externalReferenceOf({
  name,
  gender,
  age,
  level,
}: ReservedSpot): ExternalReferenceRecord | null {
  const filled = Object.entries({ name: name?.trim(), gender, age, level }).filter(([, value]) => value);
  return filled.length ? Object.fromEntries(filled) : null;
}
