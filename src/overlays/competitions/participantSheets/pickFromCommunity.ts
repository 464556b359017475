import stores from '~/stores';
import type { Competition } from '~/stores/competitions';

interface Options {
  action?: 'swap';
  caption?: string;
  onSelect: (userId: number) => Promise<unknown>;
}

/** Opens the search of the community, without those who already play. */
export function pickFromCommunity(
  { communityId, teamMembers }: Competition,
  options: Options,
): Promise<void> {
  const excludeUserIds = teamMembers.flatMap(
    ({ isApproved, participant }) => (isApproved ? participant?.referenceId : null) ?? [],
  );
  return stores.services.navigation.post('/overlays/add-from-community', {
    communityId,
    excludeUserIds,
    ...options,
  });
}
