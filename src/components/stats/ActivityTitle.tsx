import { IndexPlayerActivitySpecialTag } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, VisuallyHidden } from '~/components/ui';
import type { ActivitySummary } from '~/stores/statistics';
import { StatLineList } from '../sports/StatLineList';

export const activitySize = ({ numTeams, numPlayers }: ActivitySummary) =>
  numTeams
    ? i18n.s('common:num_teams', { num: numTeams })
    : i18n.s('common:num_players', { num: numPlayers });

interface Props {
  activity: ActivitySummary;
  facts: readonly string[];
}

/** A past activity's name, a line of facts and the user's own stats in it. */
export const ActivityTitle = ({ activity, facts }: Props) => (
  <View style={styles.column}>
    <View style={styles.title}>
      {activity.specialTags.includes(IndexPlayerActivitySpecialTag.DUPR) && (
        <>
          <VisuallyHidden>DUPR</VisuallyHidden>
          <SvgIcon name="ico-dupr" size={16} color={Colors.DUPRBLUE} />
        </>
      )}
      <Text type="item" style={styles.name}>
        {activity.contextName}
      </Text>
    </View>
    <Text type="note">{facts.join(' · ')}</Text>
    <StatLineList size="sm" stats={activity.statLine} style={styles.stats} />
  </View>
);

const styles = StyleSheet.create({
  column: { flex: 1, alignItems: 'flex-start' },
  title: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  name: { flexShrink: 1 },
  stats: { alignSelf: 'stretch', marginLeft: -scale(3), marginTop: scale(2) },
});
