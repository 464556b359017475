import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, type IconName, scale, SPORT_ICON_MAP, SvgIcon, Text } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { type NumberCard, numberCards } from '~/components/clubs/reports/summary';
import { GroupInsightsEmptySectionComponent } from './GroupInsightsEmptySectionComponent';

const looksOf = ({
  sport,
  isExternal,
}: Group): Record<NumberCard['kind'], { label: string; icon?: IconName }> => ({
  fillRate: { label: 'GroupInsightsOverlay:activity_fill_rate' },
  activities: { label: 'GroupInsightsOverlay:total_activities', icon: sport && SPORT_ICON_MAP[sport.key] },
  activeMembers: { label: 'GroupInsightsOverlay:active_members', icon: 'ico-ball-boy' },
  members: {
    label: isExternal ? 'groups:total_followers' : 'GroupInsightsOverlay:total_members',
    icon: 'ico-user',
  },
});

export const GroupInsightsNumbers = observer(({ group }: { group: Group }) => {
  const cards = numberCards(group.statistics, group.counts.members ?? 0);
  if (!cards.length) return <GroupInsightsEmptySectionComponent group={group} context="activities" />;
  const looks = looksOf(group);
  return (
    <View role="list" style={styles.grid}>
      {cards.map(({ kind, text, color }) => (
        <View key={kind} role="listitem" style={[styles.card, { backgroundColor: color }]}>
          <Text size={28} weight={800}>
            {text}
          </Text>
          <Text size={12}>{i18n.s(looks[kind].label)}</Text>
          {looks[kind].icon && (
            <View style={styles.disc}>
              <SvgIcon name={looks[kind].icon} size={16} color={Colors.BLUE} />
            </View>
          )}
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: scale(10),
    marginHorizontal: scale(16),
  },
  card: { width: '48.4%', paddingVertical: scale(12), paddingHorizontal: scale(14), borderRadius: scale(16) },
  disc: {
    position: 'absolute',
    top: scale(14),
    right: scale(14),
    width: scale(30),
    height: scale(30),
    borderRadius: scale(15),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
});
