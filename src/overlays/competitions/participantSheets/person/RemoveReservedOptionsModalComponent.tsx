import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal } from '../keys';
import { type Option, OptionList } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import { pickFromCommunity } from '../pickFromCommunity';
import { type PersonAction, personActions } from '../rules/permissions';
import { text } from '../texts';
import { forfeitOptions, guardResults } from './personOptions';

/** What can be done with a reserved spot. */
export const RemoveReservedOptionsModalComponent = observer(({ sheets, competition }: SheetProps) => {
  const { person, actions } = sheets;
  if (!person) return null;
  const { participant: spot } = person;
  const options: Partial<Record<PersonAction, Option>> = {
    editSpot: {
      text: text('edit_reserved_info'),
      hasSubOptions: true,
      action: () => sheets.onOpenSubModal(SubModal.UpsertReservedSpot),
    },
    swapSpot: {
      text: i18n.s('common:swap_from_community'),
      action: sheets.closing(() =>
        pickFromCommunity(competition, {
          action: 'swap',
          caption: i18n.s('common:swapping'),
          onSelect: (userId) => actions.swapSpot(spot, userId),
        }),
      ),
    },
    ...forfeitOptions(sheets, person),
    removeSpot: {
      text: text('remove_reserved_spot'),
      isDestructive: true,
      action: sheets.closing(() => guardResults(competition, spot, () => actions.deleteParticipant(spot))),
    },
  };
  return <OptionList offered={personActions(competition, person)} options={options} />;
});
