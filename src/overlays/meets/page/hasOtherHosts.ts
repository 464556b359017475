import type { Meet } from '~/stores/meets';

/** False for the only host, who has nobody to write to. */
export const hasOtherHosts = ({ participants, states }: Meet): boolean =>
  participants.some(({ isHost, referenceId }) => isHost && referenceId !== states.user.userId);
