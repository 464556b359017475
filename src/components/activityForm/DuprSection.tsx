/*
 * Edits two settings inside the draft's `sportConfig`, which can be missing until the switch is
 * used. The account requirement shows while submission is on, so its handler can rely on a config
 * being there.
 */
import { DUPRAccountGateType } from 'contract';
import { action } from 'mobx';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { RowGroup, SwitchRow } from '~/components/forms';
import stores from '~/stores';
import { SportConfig } from '~/stores/meets';
import type { ActivitySettings } from './ActivitySettings';
import { ChoiceRow, describedChoices } from './ChoiceRow';

const { Guidance, AutoApprove, Strict } = DUPRAccountGateType;

/** Whether results go to DUPR, and whether players need an account there. For pickleball only. */
export const DuprSection = observer(
  ({ draft }: { draft: Pick<ActivitySettings, 'sportConfig' | 'autoApproval'> }) => {
    const config = draft.sportConfig;
    // The first use creates the config with Guidance as the requirement. Later uses change the
    // flag alone, so a requirement chosen earlier is still there after switching off and on again.
    // The action keeps observers from seeing the new config before its flag is set.
    const setSubmission = action((isOn: boolean) => {
      draft.sportConfig ??= new SportConfig(stores.states, { dupr_account: Guidance });
      draft.sportConfig.duprSubmit = isOn;
    });
    return (
      <RowGroup>
        <SwitchRow
          icon="ico-dupr"
          title={i18n.s('dupr:submission_setting.label')}
          value={config?.duprSubmit ?? false}
          onChange={setSubmission}
        />
        {config?.duprSubmit && (
          <ChoiceRow
            icon="ico-card"
            title={i18n.s('dupr:account_requirement')}
            choices={describedChoices('dupr:account_requirement', [Guidance, AutoApprove, Strict])}
            value={config.duprAccount}
            onChange={action((gate: DUPRAccountGateType) => {
              // As with the level gate in AudienceGroup, AutoApprove also turns approval on, and
              // the other gates leave it alone.
              config.duprAccount = gate;
              if (gate === AutoApprove) draft.autoApproval = true;
            })}
          />
        )}
      </RowGroup>
    );
  },
);
