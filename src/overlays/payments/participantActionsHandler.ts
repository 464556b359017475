import stores from '~/stores';
import type { Meet, MeetParticipant } from '~/stores/meets';

/** A handler that asks the meet's participants tab to open this person's sheet. Only hosts get one. */
export function participantActionsHandler(
  meet: Meet,
  participant: MeetParticipant,
): (() => void) | undefined {
  if (!meet.userParticipant?.isHost) return undefined;
  return () =>
    stores.states.app.bus.emit(`meets/${meet.id}/participants`, {
      action: 'participant_actions',
      participant,
    });
}
