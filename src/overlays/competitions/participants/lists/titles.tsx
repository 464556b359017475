import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { poolTitle } from '../../matches/titles';
import { staffOptions } from '../adding';

export const SectionTitle = ({ text }: { text: string }) => (
  <Text type="groupLabel" role="heading" style={styles.title}>
    {text}
  </Text>
);

interface PoolProps {
  competition: Competition;
  group: string;
  count: number;
}

export const PoolTitle = ({ competition, group, count }: PoolProps) => (
  <View style={[styles.title, styles.pool]}>
    <Text type="section" role="heading">
      {poolTitle(group)}
    </Text>
    <Text type="note">
      {i18n.s(competition.isSinglePlayer ? 'common:num_players' : 'common:num_teams', { num: count })}
    </Text>
  </View>
);

interface StaffProps {
  competition: Competition;
  text: string;
  hasMenu: boolean;
}

const showFAQs = () =>
  stores.services.navigation.post('/overlays/help/FAQ', { slug: 'competitions/staff_differences' });

export const StaffTitle = observer(({ competition, text, hasMenu }: StaffProps) => {
  const options = hasMenu ? staffOptions(competition) : [];
  return (
    <View style={styles.staff}>
      <Text type="groupLabel" role="heading">
        {text}
      </Text>
      <IconButton
        icon="ico-question-mark-circle"
        label={i18n.s('common:help')}
        size={15}
        color={Colors.DARKGRAY}
        onPress={showFAQs}
      />
      {options.length > 0 && (
        <IconButton
          icon="ico-more"
          label={i18n.s('CompetitionDetailParticipantsComponent:add_staff')}
          onPress={() => stores.services.app.ui.showActionSheet({ title: i18n.s('common:admins'), options })}
          style={styles.menu}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  title: { paddingHorizontal: scale(16), paddingTop: scale(12), paddingBottom: scale(2) },
  pool: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  staff: { flexDirection: 'row', alignItems: 'center', paddingLeft: scale(16), paddingRight: scale(6) },
  menu: { marginLeft: 'auto' },
});
