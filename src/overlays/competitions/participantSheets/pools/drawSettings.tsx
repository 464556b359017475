import { observer } from 'mobx-react-lite';
import { COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal } from '../keys';
import { OptionRow, SwitchOption } from '../OptionRow';
import type { ParticipantSheets, SheetProps } from '../ParticipantSheets';
import { teamFacts } from '../rules/facts';
import { text } from '../texts';
import { changePools } from './changePools';

const stayingOpen = (sheets: ParticipantSheets, task: () => Promise<boolean>) => () =>
  sheets.change(task, () => {});

export const CompetitionParticipantsParticipantPools = observer(({ sheets, competition }: SheetProps) => {
  const { actions } = sheets;
  const { isBeforeStart, isSingles } = teamFacts(competition, undefined);
  const noPools = Object.fromEntries(competition.teams.map(({ id }) => [id, null]));
  return (
    <>
      <SwitchOption
        icon="ico-globe"
        text={text('show_pool_to_everyone')}
        isOn={competition.showGroups}
        action={stayingOpen(sheets, () => actions.toggleSetting('showGroups'))}
      />
      {isBeforeStart && !isSingles && (
        <SwitchOption
          icon="ico-eyeslash"
          text={text('hide_roster')}
          isOn={competition.hideRoster}
          action={stayingOpen(sheets, () => actions.toggleHideRoster())}
        />
      )}
      {isBeforeStart && (
        <>
          <OptionRow
            icon="ico-reset"
            text={text('randomize_pools')}
            action={() => sheets.onOpenSubModal(SubModal.RandomizePool)}
          />
          <OptionRow
            isDestructive
            icon="ico-trash"
            text={text('reset_pools')}
            action={() => changePools(sheets, competition, noPools, () => actions.resetPools())}
          />
        </>
      )}
    </>
  );
});

export const CompetitionSeedSettings = observer(({ sheets, competition }: SheetProps) => {
  const { actions } = sheets;
  return (
    <>
      <SwitchOption
        icon="ico-globe"
        text={text('show_seed_to_everyone')}
        isOn={competition.showSeeds}
        action={stayingOpen(sheets, () => actions.toggleSetting('showSeeds'))}
      />
      {teamFacts(competition, undefined).isBeforeStart && (
        <OptionRow
          icon="ico-reset"
          text={text('randomize_seeds')}
          action={sheets.closing(() => actions.randomizeSeeds())}
        />
      )}
    </>
  );
});
