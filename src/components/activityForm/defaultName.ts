/*
 * Builds a fallback activity name from the sport, the format and the first name of a host.
 * `defaultName` asks `hostName` for the person, then picks the translation to fill in.
 */
import type { Sport } from 'contract';
import i18n from '~/common/i18n';
import { firstNameOf } from '~/common/utilities';
import type { MeetParticipant } from '~/stores/meets';
import type { ScheduleParticipant } from '~/stores/schedules';
import type { StoresStates } from '~/stores/StoresStates';
import { sportName } from '../sports/sportNames';

/** The user, unless only others host the activity. */
function hostName(
  { user }: StoresStates,
  participants: readonly (MeetParticipant | ScheduleParticipant)[],
): string {
  const hosts = participants.filter(({ isHost }) => isHost);
  // Undefined when the user is among the hosts or there are none; both cases fall through to the
  // user's own name below.
  const other = hosts.some(({ referenceId }) => referenceId === user.userId) ? undefined : hosts[0];
  // `||` also skips an empty name, which `??` would keep.
  return firstNameOf(other?.reference?.name || user.name);
}

/** The name of a meet or schedule whose host enters none, such as "Badminton doubles with Linh". */
export function defaultName(
  states: StoresStates,
  participants: readonly (MeetParticipant | ScheduleParticipant)[],
  sport: Sport | undefined,
  formatId: number | null,
): string {
  const host = hostName(states, participants);
  const format = sport?.formats.find(({ id }) => id === formatId);
  // A format id that the sport does not have gives no name at all rather than a partial one.
  if (!sport || !format) return '';
  // This sport's text names just the host, without sport or format.
  if (sport.key === 'other') return i18n.s('UpsertMeetOverlay:default_name.other', { host });
  return i18n.s('UpsertMeetOverlay:default_name', {
    sport_name: sportName(sport),
    sport_format: i18n.s(`sports:${sport.key}.formats.${format.key}`),
    host,
  });
}
