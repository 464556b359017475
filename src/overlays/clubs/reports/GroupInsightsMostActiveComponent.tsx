import { GroupStatisticsDimensions } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { ACTIVE_SLOTS, mostActive, rankingUri, type SectionProps } from '~/components/clubs/reports/summary';
import { GroupInsightsEmptySectionComponent } from './GroupInsightsEmptySectionComponent';
import { RANKED_AVATAR_SIZE, RankedMember } from './RankedMember';
import { ReportSection } from './ReportSection';

export const GroupInsightsMostActiveComponent = observer((props: SectionProps) => {
  const { navigation } = stores.services;
  const { entries, hasMore } = mostActive(props.group.statistics);
  if (!entries.length)
    return <GroupInsightsEmptySectionComponent group={props.group} context="most-active" />;
  const openRanking = () => navigation.post(rankingUri(props, GroupStatisticsDimensions.MostActiveRankings));
  return (
    <ReportSection title={i18n.s('GroupInsightsOverlay:most_active')}>
      <View style={styles.row}>
        {entries.map(({ user_id, value }) => (
          <Touchable
            key={user_id}
            onPress={() => navigation.post(`/overlays/players/${user_id}`)}
            style={styles.tile}
          >
            <RankedMember
              userId={user_id}
              figure={i18n.s('GroupInsightsOverlay:count_activities', { num: value })}
            />
          </Touchable>
        ))}
        {hasMore && (
          <Touchable onPress={openRanking} style={styles.tile}>
            <View style={styles.seeAll}>
              <Text size={11} weight={700} align="center" color={Colors.BLUE}>
                {i18n.s('common:see_all')}
              </Text>
            </View>
          </Touchable>
        )}
      </View>
    </ReportSection>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginHorizontal: scale(10) },
  tile: { width: `${100 / ACTIVE_SLOTS}%`, alignItems: 'center', paddingHorizontal: scale(2) },
  seeAll: {
    width: scale(RANKED_AVATAR_SIZE),
    height: scale(RANKED_AVATAR_SIZE),
    borderRadius: scale(RANKED_AVATAR_SIZE / 2),
    justifyContent: 'center',
    backgroundColor: '#E2E2FC',
  },
});
