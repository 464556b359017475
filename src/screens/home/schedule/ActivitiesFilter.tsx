/*
 * Turns tab keys into labelled tabs and passes the pressed key to the parent. It keeps no state,
 * so the highlight moves when the parent hands back a new `active`. Labels are looked up as
 * `HomeScreen:` plus the key, so a new tab needs a text of that name.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Tabs } from '~/components/ui';
import type { HomeTab } from './HomeSchedule';

interface Props {
  tabs: readonly HomeTab[];
  active: HomeTab;
  onSelect: (tab: HomeTab) => void;
}

/** The tabs at the top of the schedule, styled as a sheet that overlaps the clubs and banners. */
export const ActivitiesFilter = ({ tabs, active, onSelect }: Props) => (
  <View style={styles.ground}>
    <View style={styles.edge}>
      <Tabs
        tabs={tabs.map((key) => ({ key, label: i18n.s(`HomeScreen:${key}`) }))}
        active={active}
        onSelect={onSelect}
        color={Colors.GREEN}
      />
    </View>
  </View>
);

/**
 * The blue of `ground` shows outside the rounded top corners of the white `edge`.
 */
const styles = StyleSheet.create({
  ground: { backgroundColor: Colors.LIGHTBLUE },
  edge: {
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(-6)}px ${scale(20)}px ${scale(-4)}px rgba(10, 32, 120, 0.1)`,
  },
});
