import { observer } from 'mobx-react-lite';
import { KudoTile } from '~/components/kudos/KudoTile';
import { TileRow } from '~/components/kudos/TileRow';
import type { Candidate, KudosDraft } from './KudosDraft';

interface Props {
  draft: KudosDraft;
  candidates: readonly Candidate[];
  columns: number;
}

/** Players with their picks. A tap opens the picker. */
export const CandidateTiles = observer(({ draft, candidates, columns }: Props) => (
  <TileRow columns={columns}>
    {candidates.map((candidate) => {
      const pick = draft.pickOf(candidate.userId);
      return (
        <KudoTile
          key={candidate.userId}
          userId={candidate.userId}
          caption={draft.nameOf(pick)}
          isRinged={pick !== undefined}
          isSmall={columns > 4}
          onPress={() => draft.openPicker(candidate)}
        />
      );
    })}
  </TileRow>
));
