/*
 * Groups the rows that decide who may take part. Most rows take their value from the draft and
 * write the choice straight back to it, so nothing has to be collected or saved here. The number
 * of players is the exception: it comes in and goes out through `players`, and the caller stores
 * it. Both level rows wait for a sport, and the level basis shows for pickleball alone.
 */
import { MeetSportLevelGateType, MOST_PLAYERS, PICKLEBALL_SPORT_ID, type Sport } from 'contract';
import { action } from 'mobx';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { FormRow, RowGroup, Stepper } from '~/components/forms';
import type { ActivitySettings, ValueProps } from './ActivitySettings';
import { AgeGroupRow, GenderRow } from './choiceRows';
import { LevelBasisRow, LevelGateRow, LevelRow } from './levelRows';

interface Props {
  draft: ActivitySettings;
  /**
   * While this is undefined, the level and basis rows are left out, but the gate, gender and age
   * rows stay usable.
   */
  sport: Sport | undefined;
  /** Leave it out where tee times decide the number of players. */
  players?: ValueProps<number> & { min: number; hasError?: boolean };
}

/** Who an activity is for: number of players, level range, gender and age. */
export const AudienceGroup = observer(({ draft, sport, players }: Props) => {
  // One action, so that observers see the gate and the approval change together. The link works
  // one way: AutoApprove turns approval on, while a change to another gate leaves it as it is.
  const setGate = action((gate: MeetSportLevelGateType) => {
    draft.sportLevelGateType = gate;
    if (gate === MeetSportLevelGateType.AutoApprove) draft.autoApproval = true;
  });
  return (
    <RowGroup title={i18n.s('UpsertMeetOverlay:who_plays')}>
      {players && (
        <FormRow icon="ico-people" title={i18n.s('common:players')} hasError={players.hasError}>
          <Stepper {...players} label={i18n.s('common:players')} max={MOST_PLAYERS} />
        </FormRow>
      )}
      {sport && (
        <LevelRow
          sport={sport}
          bound="min"
          value={draft.minSportLevelValue}
          onChange={(level) => (draft.minSportLevelValue = level)}
        />
      )}
      {sport && (
        <LevelRow
          sport={sport}
          bound="max"
          value={draft.maxSportLevelValue}
          onChange={(level) => (draft.maxSportLevelValue = level)}
        />
      )}
      {sport?.id === PICKLEBALL_SPORT_ID && (
        <LevelBasisRow value={draft.sportLevelBasis} onChange={(basis) => (draft.sportLevelBasis = basis)} />
      )}
      <LevelGateRow value={draft.sportLevelGateType} onChange={setGate} />
      <GenderRow value={draft.gender} onChange={(gender) => (draft.gender = gender)} />
      <AgeGroupRow value={draft.ageGroup} onChange={(ageGroup) => (draft.ageGroup = ageGroup)} />
    </RowGroup>
  );
});
