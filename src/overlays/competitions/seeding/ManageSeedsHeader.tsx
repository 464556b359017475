/*
 * Shows the title of the seeding sheet, the switch between manual and automatic seeding, and the
 * facts behind an automatic order. The mode is read from the model's working copy and the rest
 * from the competition, so the header follows the switch before anything is saved. Being an
 * observer, it also changes back if the model returns to manual mode after a failed request.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SwitchBar, Text } from '~/components/ui';
import type { ManageSeedsModel } from './ManageSeedsModel';

export const ManageSeedsHeader = observer(({ model }: { model: ManageSeedsModel }) => {
  const { competition, manualSeeding } = model;
  const { areSeedsLocked, confirmedTeams, isSinglePlayer, numContinue, numGroups } = competition;
  // Shown in automatic mode only. An absent numContinue counts as 0.
  const facts = [
    `${confirmedTeams.length} ${i18n.s(isSinglePlayer ? 'common:players' : 'common:teams').toLowerCase()}`,
    i18n.s('competitions:num_pools', { num: numGroups }),
    i18n.s('competitions:num_winners_per_pool', { num: numContinue ?? 0 }),
  ];
  // The notice and the switch exclude each other: locked seeds show the notice to everybody, open
  // ones show the switch to organisers only.
  return (
    <View style={styles.header}>
      <Text size={18} weight={700} role="heading">
        {i18n.s(model.isPlayoffs ? 'competitions:playoffs_seeding' : 'competitions:consolation_seeding')}
      </Text>
      {areSeedsLocked && (
        <Text size={13} weight={500} color={Colors.RED}>
          {i18n.s('competitions:manual_seeding.forbidden')}
        </Text>
      )}
      {!areSeedsLocked && competition.isUserAdmin && (
        <View style={styles.mode}>
          <Text size={14}>{i18n.s('competitions:manual_seeding')}</Text>
          <SwitchBar
            aria-label={i18n.s('competitions:manual_seeding')}
            isActive={manualSeeding}
            onSwitch={() => model.toggleManual()}
          />
        </View>
      )}
      {!manualSeeding && <Text type="note">{facts.join(' · ')}</Text>}
    </View>
  );
});

const styles = StyleSheet.create({
  header: { gap: scale(8), padding: scale(16), paddingTop: scale(20), paddingBottom: scale(12) },
  mode: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
