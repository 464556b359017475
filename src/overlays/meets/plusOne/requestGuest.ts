import {
  type ExternalReferenceRecord,
  getParticipantLevelRequirementStatus,
  MeetParticipantRequirementStatus,
  MeetParticipantStatus,
  MeetParticipantType,
} from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import type { ReservedSpot } from '../participants/UpsertReservedSpotComponent';

const { Approved, Hold, Requested, Waitlist } = MeetParticipantStatus;

/** The status to ask for; null when the meet is not for players of the guest's level. */
export function statusForGuest(
  meet: Pick<
    Meet,
    | 'autoApproval'
    | 'isFull'
    | 'isGolfTeeTime'
    | 'maxSportLevelValue'
    | 'minSportLevelValue'
    | 'sport'
    | 'sportLevelBasis'
    | 'sportLevelGateType'
  >,
  levelId: ReservedSpot['level'],
): MeetParticipantStatus | null {
  const level = meet.sport?.levels.find(({ id }) => id === Number(levelId));
  const gate = getParticipantLevelRequirementStatus(meet, {
    selfRatingValue: level?.value,
    duprSingles: null,
    duprDoubles: null,
  });
  if (gate === MeetParticipantRequirementStatus.Denied) return null;
  if (gate === MeetParticipantRequirementStatus.RequestOnly || !meet.autoApproval) return Requested;
  if (!meet.isFull) return Approved;
  return meet.isGolfTeeTime ? Hold : Waitlist;
}

/** Requests a place for the user's guest. Resolves to whether the server accepted it. See `createOnce` for `draft`. */
export async function onRequestPlusOne(meet: Meet, spot: ReservedSpot, draft: object): Promise<boolean> {
  const { app, meets } = stores.services;
  const { slot, jersey, ...guest } = spot;
  const status = statusForGuest(meet, guest.level);
  if (status === null) {
    app.ui.prompt({ body: i18n.s('meets:join_meet.guest_invalid_lvl') });
    return false;
  }
  // On failure the service shows the error and removes the guest again.
  const wish = {
    meetId: meet.id,
    refType: MeetParticipantType.PlusOne,
    refId: stores.states.user.userId,
    status,
    externalRef: guest as ExternalReferenceRecord,
    slot: slot ?? undefined,
    jersey: jersey ?? undefined,
  };
  const response = await meets.participant.addParticipant(wish, { draft });
  if (!response.isSuccess) return false;
  app.ui.indicate(i18n.s('MeetDetailFooterComponent:requested_plus'));
  return true;
}
