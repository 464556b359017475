import { observer } from 'mobx-react-lite';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { Chip } from '../Chip';
import { ChoiceRow } from '../ChoiceRow';
import type { ContentProps, Role } from './ParticipantSheet';
import { isOnlyHost } from './sheetRules';

/** The chips that give and take roles. A meet cannot lose its last host. */
export const RolesRoles = observer(({ sheet, participant }: ContentProps) => {
  const { meet } = sheet.tab;
  const chip = (role: Role, icon: IconName, key: string) => (
    <Chip
      icon={icon}
      label={i18n.s(key)}
      color={Colors.BLUE}
      isOn={participant[role]}
      isBusy={sheet.tab.actions.isBusy(participant, role)}
      onPress={() => sheet.onToggleRole(participant, role)}
    />
  );
  return (
    <ChoiceRow title={i18n.s('MeetParticipantRolesActionSheet:roles')}>
      {!meet.isPast && !isOnlyHost(meet, participant) && chip('isHost', 'ico-admin', 'meets:host')}
      {!meet.isPast && chip('isCoach', 'ico-whistle', 'meets:coach')}
      {chip('isReferee', 'ico-ref', 'common:referee')}
      {chip('isPaymentCollector', 'ico-card', 'common:payment_collector')}
    </ChoiceRow>
  );
});
