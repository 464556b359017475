/*
 * Sets or clears the round and the court of a match through two number pickers. Both are rendered
 * all the time and open decides which one is visible, so at most one shows. A choice is written
 * straight to the match, and the picker then calls onClose, where the parent has to reset open.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import type { Meet, MeetMatch } from '~/stores/meets';
import { COURT_COUNT, courtOf, courtWord } from './courts';
import { NumberPicker } from './NumberPicker';

export type PlacePicker = 'round' | 'court';

interface Props {
  meet: Meet;
  /** A working copy: the pickers change it and save nothing. */
  match: MeetMatch;
  open: PlacePicker | null;
  onClose: () => void;
}

/**
 * Rounds start at 1, so a round of 0 counts as unset and reaches the picker as null.
 */
const ROUNDS = Array.from({ length: 36 }, (_, index) => index + 1);
/**
 * Courts are zero-based indexes, here 0 to 15, so 0 is a real choice and must not be turned into
 * null.
 */
const COURTS = Array.from({ length: COURT_COUNT }, (_, index) => index);

/** The pickers for the round and the court of a match. */
export const MatchPlacePickers = observer(({ meet, match, open, onClose }: Props) => {
  const court = courtWord(meet).toLowerCase();
  return (
    <>
      <NumberPicker
        visible={open === 'round'}
        title={i18n.s('matches:set_round')}
        removeLabel={i18n.s('matches:remove_round')}
        options={ROUNDS}
        labelOf={String}
        value={match.round || null}
        onChange={(round) => (match.round = round)}
        onClose={onClose}
      />
      <NumberPicker
        visible={open === 'court'}
        title={i18n.s('matches:assign_court', { court })}
        removeLabel={i18n.s('matches:remove_court', { court })}
        options={COURTS}
        labelOf={(index) => courtOf(meet, index)}
        value={match.sublocationIdx}
        onChange={(index) => (match.sublocationIdx = index)}
        onClose={onClose}
      />
    </>
  );
});
