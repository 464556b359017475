/*
 * Offers public or private as two described rows and stores the pick in `panes.privacy`. There is
 * no local state: the observer reads the same property that `onChange` writes, so the write itself
 * moves the selection. The draft is not touched here, so a pick is still only a value of the pane.
 */
import { CompetitionPrivacy } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { scale } from '~/components/ui';
import type { PaneValues } from './PaneValues';

export const UpsertCompetitionPrivacyComponent = observer(({ panes }: { panes: PaneValues }) => (
  <RadioGroup<CompetitionPrivacy>
    label={i18n.s('UpsertMeetOverlay:privacy')}
    heading="none"
    look="rows"
    options={[
      {
        value: CompetitionPrivacy.Public,
        icon: 'ico-globe',
        label: i18n.s('UpsertCompetitionOverlay:public_competition'),
        note: i18n.s('UpsertCompetitionOverlay:public_competition_description'),
      },
      {
        value: CompetitionPrivacy.Private,
        icon: 'ico-lock',
        label: i18n.s('UpsertCompetitionOverlay:private_competition'),
        note: i18n.s('UpsertCompetitionOverlay:private_competition_description'),
      },
    ]}
    value={panes.privacy}
    onChange={(privacy) => (panes.privacy = privacy)}
    style={{ marginHorizontal: -scale(14) }}
  />
));
