import { observer } from 'mobx-react-lite';
import { PlayerProfileSportCard } from '~/components/players/PlayerProfileSportCard';
import stores from '~/stores';
import type { Player } from '~/stores/players';

function openSport(userId: number, sportId: number): void {
  const { ads, navigation } = stores.services;
  ads.thirdParty.showTransitionMREC(() => navigation.post(`/overlays/players/${userId}/sports/${sportId}`));
}

export const PlayerProfileSports = observer(({ player: { userId, sportIds } }: { player: Player }) =>
  sportIds.map((sportId) => (
    <PlayerProfileSportCard
      key={sportId}
      userId={userId}
      sportId={sportId}
      onPress={() => openSport(userId, sportId)}
    />
  )),
);
