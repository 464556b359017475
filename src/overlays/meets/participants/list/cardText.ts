import { PICKLEBALL_SPORT_ID, type Sport } from 'contract';
import i18n from '~/common/i18n';
import {
  ageGroupOf,
  duprOf,
  genderOf,
  guestLabel,
  isGuest,
  isLinked,
  ownName,
  sportLevelOf,
} from '~/components/participants';
import { levelName, positionName } from '~/components/sports/sportNames';
import type { MeetParticipant } from '~/stores/meets';
import { SORT_TYPE, VISIBILITY_TYPE } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';

// The optional lines of a participant's card. Each is empty when there is nothing to say.

export const join = (parts: readonly unknown[], separator = ' · '): string =>
  parts.filter(Boolean).join(separator);

export function levelText(sport: Sport | undefined, entry: MeetParticipant): string {
  const level = sportLevelOf(sport, entry);
  return sport && level ? levelName(sport, level) : '';
}

/** For narrow cards: of "Intermediate (3.0)" only the number. */
export function shortLevelText(sport: Sport | undefined, entry: MeetParticipant): string {
  const name = levelText(sport, entry);
  return /\((\d.*)\)$/.exec(name)?.[1] ?? name;
}

/** The doubles rating, unless the list is sorted by the singles rating. */
export function duprText({ sport, display }: ParticipantsTab, entry: MeetParticipant): string {
  if (sport?.id !== PICKLEBALL_SPORT_ID || !isLinked(entry)) return '';
  const dupr = duprOf(entry);
  // Not loaded, for example after a start without a connection.
  if (dupr === undefined) return '';
  const rating = dupr?.[display.sortType === SORT_TYPE.DUPRSingles ? 'singles' : 'doubles'];
  return `DUPR ${rating ? rating.toFixed(2) : 'NR'}`;
}

export function positionsText(sport: Sport | undefined, ids: readonly (number | null)[]): string {
  if (!sport) return '';
  return join(sport.positions.filter(({ id }) => ids.includes(id)).map((each) => positionName(sport, each)));
}

/** A guest without a name already uses this text as its name. */
export const broughtByText = (entry: MeetParticipant): string =>
  isGuest(entry) && ownName(entry) ? guestLabel(entry) : '';

export const caddieText = ({ jersey }: MeetParticipant): string =>
  jersey ? `${i18n.s('MeetParticipantRolesActionSheet:requested_caddy')} ${jersey}` : '';

export function genderAndAgeText({ display }: ParticipantsTab, entry: MeetParticipant): string {
  const gender = display.shows(VISIBILITY_TYPE.ShowGender) && genderOf(entry);
  const age = display.shows(VISIBILITY_TYPE.ShowAgeGroup) && ageGroupOf(entry);
  return join([
    gender && i18n.s(`common:player_gender.${gender}`),
    age && i18n.s(`common:player_age.${age}`),
  ]);
}

export const clubTagsText = (tab: ParticipantsTab, entry: MeetParticipant): string =>
  isLinked(entry) ? join(tab.clubTagNames.get(entry.referenceId!) ?? [], ' • ') : '';

export const rolesText = ({ isHost, isCoach, isReferee, isPaymentCollector }: MeetParticipant): string =>
  join([
    isHost && i18n.s('meets:host'),
    isCoach && i18n.s('meets:coach'),
    isReferee && i18n.s('common:referee'),
    isPaymentCollector && i18n.s('common:payment_collector'),
  ]);

/** A card without tags does not observe the choice of tags. */
export const shownTags = ({ display }: ParticipantsTab, { tags }: MeetParticipant) =>
  tags.filter((tag) => display.participantTagsVisibility.includes(tag));
