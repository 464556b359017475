import { observer } from 'mobx-react-lite';
import { PlayerProfileSportCard } from '~/components/players/PlayerProfileSportCard';
import type { Player } from '~/stores/players';

export const PlayerProfileSports = observer(({ player: { userId, sportIds } }: { player: Player }) =>
  sportIds.map((sportId) => <PlayerProfileSportCard key={sportId} userId={userId} sportId={sportId} />),
);
