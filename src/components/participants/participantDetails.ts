import { MeetParticipantType, PICKLEBALL_SPORT_ID, type Sport } from 'contract';
import i18n from '~/common/i18n';
import type { Meet, MeetParticipant } from '~/stores/meets';
import { isDroppin } from './meetTimes';

export const isGuest = ({ referenceType }: MeetParticipant) => referenceType === MeetParticipantType.PlusOne;

/** A reserved spot that is not linked to a user. */
export const isUnlinkedSpot = ({ referenceType, referenceId }: MeetParticipant) =>
  referenceType === MeetParticipantType.Reserved && referenceId === null;

/** A user, or a spot reserved for one. */
export const isLinked = (entry: MeetParticipant) => !isGuest(entry) && entry.referenceId !== null;

export const isRoleHolder = (entry: MeetParticipant) => entry.hasRole || entry.isPaymentCollector;

/** The participant's own player. A guest has none: its `reference` is whoever brings it. */
export const playerOf = (entry: MeetParticipant) => (isLinked(entry) ? entry.reference : null);

/** Empty for a guest or a spot without a name. */
export const ownName = (entry: MeetParticipant): string =>
  (isLinked(entry) ? entry.reference : entry.externalReference)?.name ?? '';

export const genderOf = (entry: MeetParticipant) =>
  (isLinked(entry) ? entry.reference : entry.externalReference)?.gender ?? null;

export const ageGroupOf = (entry: MeetParticipant) =>
  (isLinked(entry) ? entry.reference?.ageGroup : entry.externalReference?.age) ?? null;

/** "Ann's +1" */
export const guestLabel = ({ reference }: MeetParticipant): string =>
  i18n.s('meets:user_plus_one', { user: reference?.name ?? i18n.s('common:unknown') });

/** "Drop-in" or "Reserved" */
export const spotLabel = (meet: Pick<Meet, 'startDateTime'>, entry: MeetParticipant): string =>
  i18n.s(`MeetDetailParticipantsComponent:${isDroppin(meet, entry) ? 'droppin' : 'reserved'}`);

/** The name, or a placeholder when there is none. */
export function displayName(meet: Pick<Meet, 'startDateTime'>, entry: MeetParticipant): string {
  if (isLinked(entry)) return ownName(entry) || i18n.s('common:unknown');
  return ownName(entry) || (isGuest(entry) ? guestLabel(entry) : spotLabel(meet, entry));
}

export function sportLevelOf(sport: Sport | undefined, entry: MeetParticipant) {
  const ids = playerOf(entry)?.sportLevelIds ?? [Number(entry.externalReference?.level)];
  return sport?.levels.find(({ id }) => ids.includes(id));
}

export const duprOf = (entry: MeetParticipant) =>
  playerOf(entry)?.sports.find(({ sportId }) => sportId === PICKLEBALL_SPORT_ID)?.ratings?.dupr;

/** By lower-cased name, those without a name last. */
export function sortByAlphabetical(entries: readonly MeetParticipant[]): MeetParticipant[] {
  const named = entries.map((entry) => ({ entry, name: ownName(entry).toLowerCase() }));
  return named
    .toSorted(
      (a, b) => Number(!a.name) - Number(!b.name) || Number(a.name > b.name) - Number(a.name < b.name),
    )
    .map(({ entry }) => entry);
}
