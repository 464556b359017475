import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, LinkButton, scale, SvgIcon, SwitchBar, Text } from '~/components/ui';
import { COMPETITION_PARTICIPANTS_MODAL_TYPE as Modal } from '../../participantSheets';
import type { ParticipantsModel } from '../ParticipantsModel';
import { isManaging, isPoolPlay, showsSeeds } from '../people';
import { YourTeamCard } from '../yourTeam/YourTeamCard';

interface Props {
  model: ParticipantsModel;
}

/** The header above the rows: the user's team, or the organisers' settings for this list. */
export const ListHeader = observer(({ model }: Props) => {
  const { actions, competition, list } = model;
  const { hideRoster, isSinglePlayer, isUserAdmin, userTeam } = competition;
  const hasRows = model.rows.length > 0;
  if (list === 'your_team' && userTeam) return <YourTeamCard model={model} team={userTeam} />;
  if (list === 'confirmed' && hasRows && !competition.isOver) {
    if (showsSeeds(competition)) return <SeedHeader model={model} />;
    if (isPoolPlay(competition) && isUserAdmin) return <PoolHeader model={model} />;
  }
  if (list === 'pending' && hasRows && !isSinglePlayer && isUserAdmin && competition.isBeforeStart)
    return (
      <SettingSwitch
        label={i18n.s('CompetitionDetailParticipantsComponent:hide_roster')}
        isOn={hideRoster}
        onSwitch={() => actions.toggleHideRoster()}
      />
    );
  if (list === 'spectator' && isManaging(competition))
    return (
      <SettingSwitch
        label={i18n.s('CompetitionDetailParticipantsComponent:auto_approve')}
        isOn={competition.autoApproveSpectators}
        onSwitch={() => actions.toggleSetting('autoApproveSpectators')}
      />
    );
  return <View style={styles.gap} />;
});

const SettingSwitch = ({
  label,
  isOn,
  onSwitch,
}: {
  label: string;
  isOn: boolean;
  onSwitch: () => unknown;
}) => (
  <View style={[styles.row, styles.setting]}>
    <Text size={13} style={styles.words}>
      {label}
    </Text>
    <SwitchBar aria-label={label} isActive={isOn} onSwitch={onSwitch} />
  </View>
);

const SeedHeader = observer(({ model: { competition, sheets } }: Props) => (
  <View style={styles.row}>
    <Text type="groupLabel" role="heading" style={styles.words}>
      {i18n.s('CompetitionDetailParticipantsComponent:seed')}
    </Text>
    {competition.isUserAdmin && (
      <IconButton
        icon="ico-more"
        label={i18n.s('CompetitionDetailParticipantsComponent:manage_seeds')}
        onPress={() => sheets.onOpenModal(Modal.SeedSettings)}
        style={styles.more}
      />
    )}
  </View>
));

const PoolHeader = observer(({ model: { competition, sheets } }: Props) => {
  const label = i18n.s('CompetitionDetailParticipantsComponent:manage_pools');
  const open = () => sheets.onOpenModal(Modal.PoolSettings);
  const type = i18n.s(
    competition.isSinglePlayer ? 'CompetitionMatchesPane:players' : 'CompetitionMatchesPane:teams',
  );
  if (competition.confirmedTeams.every(({ group }) => group))
    return (
      <View style={styles.row}>
        <LinkButton label={label} onPress={open} />
      </View>
    );
  return (
    <View style={styles.row}>
      <SvgIcon name="ico-transparent-warning" size={16} color={Colors.RED} />
      <Text size={12} style={styles.words}>
        {i18n.s('CompetitionDetailParticipantsComponent:no_type_assigned_to_pool', { type })}
      </Text>
      <IconButton icon="ico-more" label={label} onPress={open} style={styles.more} />
    </View>
  );
});

const styles = StyleSheet.create({
  gap: { height: scale(4) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: scale(8),
    minHeight: 44,
    paddingHorizontal: scale(16),
  },
  setting: { paddingTop: scale(6) },
  words: { flex: 1 },
  more: { marginRight: scale(-10) },
});
