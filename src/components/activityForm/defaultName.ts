import { firstNameOf } from '~/common/utilities';
import type { MeetParticipant } from '~/stores/meets';
import type { ScheduleParticipant } from '~/stores/schedules';
import type { StoresStates } from '~/stores/StoresStates';

/** Who the default name of an activity mentions: the user, unless only others host it. */
export function hostName(
  { user }: StoresStates,
  participants: readonly (MeetParticipant | ScheduleParticipant)[],
): string {
  const hosts = participants.filter(({ isHost }) => isHost);
  const other = hosts.some(({ referenceId }) => referenceId === user.userId) ? undefined : hosts[0];
  return firstNameOf(other?.reference?.name || user.name);
}
