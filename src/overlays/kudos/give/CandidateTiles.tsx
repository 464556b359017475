import { observer } from 'mobx-react-lite';
import { KudoTile } from '~/components/kudos/KudoTile';
import { TileRow } from '~/components/kudos/TileRow';
import type { Candidate, KudosDraft } from './KudosDraft';

/** Fewer than fit by their pictures, so that the longest dimension stands on one line. */
export const COLUMNS = 4;

interface Props {
  draft: KudosDraft;
  candidates: readonly Candidate[];
}

/** Players with their picks. A tap opens the picker. */
export const CandidateTiles = observer(({ draft, candidates }: Props) => (
  <TileRow columns={COLUMNS}>
    {candidates.map((candidate) => {
      const pick = draft.pickOf(candidate.userId);
      return (
        <KudoTile
          key={candidate.userId}
          userId={candidate.userId}
          caption={draft.nameOf(pick)}
          isRinged={pick !== undefined}
          onPress={() => draft.openPicker(candidate)}
        />
      );
    })}
  </TileRow>
));
