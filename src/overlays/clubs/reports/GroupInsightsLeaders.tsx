import { GroupStatisticsDimensions as Dimensions } from 'contract';
import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { statWithValue } from '~/components/sports/statTexts';
import { Colors, Images, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import {
  leaders,
  rankingName,
  rankingStat,
  rankingUri,
  type SectionProps,
} from '~/components/clubs/reports/summary';
import { GroupInsightsEmptySectionComponent } from './GroupInsightsEmptySectionComponent';
import { RANKED_AVATAR_SIZE, RankedMember } from './RankedMember';
import { ReportSection } from './ReportSection';

const KINDS = {
  [Dimensions.KudoRankings]: {
    context: 'most-rewarded',
    title: 'GroupInsightsOverlay:most_rewarded',
    nobody: 'GroupInsightsOverlay:no_rewarded_kudo',
  },
  [Dimensions.StatRankings]: {
    context: 'most-stats',
    title: 'GroupInsightsOverlay:most_stats',
    nobody: 'GroupInsightsOverlay:no_stat',
  },
} as const;

/** A tile for each kudo dimension or each stat of the club's sport, with its best member. */
export const GroupInsightsLeaders = observer((props: SectionProps & { dimension: keyof typeof KINDS }) => {
  const { group, dimension } = props;
  const { context, title, nobody } = KINDS[dimension];
  const figureOf = (num: number, referenceId: number | null) => {
    if (dimension === Dimensions.KudoRankings) return i18n.s('GroupInsightsOverlay:count_kudos', { num });
    const stat = rankingStat(group.sport, dimension, referenceId);
    return stat ? statWithValue(group.sport!, stat, num) : String(num);
  };
  const tiles = leaders(group.statistics, dimension);
  if (!tiles.some(({ leader }) => leader))
    return <GroupInsightsEmptySectionComponent group={group} context={context} />;
  return (
    <ReportSection title={i18n.s(title)}>
      <View style={styles.grid}>
        {tiles.map(({ referenceId, leader }) => {
          const name = rankingName(group.sport, dimension, referenceId);
          const heading = (
            <Text
              size={12}
              weight={700}
              align="center"
              color={leader ? Colors.BLUE : Colors.MEDIUMGRAY}
              style={styles.name}
            >
              {name}
            </Text>
          );
          const openRanking = () =>
            stores.services.navigation.post(`${rankingUri(props, dimension)}/${referenceId}`);
          return leader ? (
            <Touchable key={referenceId} onPress={openRanking} style={styles.tile}>
              {heading}
              <RankedMember userId={leader.user_id} figure={figureOf(leader.value, referenceId)} />
            </Touchable>
          ) : (
            <View key={referenceId} style={styles.tile}>
              {heading}
              <Image aria-hidden source={Images.grayAvatar()} style={styles.placeholder} />
              <Text type="note" size={11} align="center" color={Colors.MEDIUMGRAY}>
                {i18n.s(nobody, { kudo: name })}
              </Text>
            </View>
          );
        })}
      </View>
    </ReportSection>
  );
});

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', borderTopWidth: 1, borderColor: Colors.LIGHTERGRAY },
  tile: {
    width: '33.33%',
    alignItems: 'center',
    paddingVertical: scale(12),
    paddingHorizontal: scale(6),
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.LIGHTERGRAY,
  },
  name: { marginBottom: scale(6) },
  placeholder: {
    width: scale(RANKED_AVATAR_SIZE),
    height: scale(RANKED_AVATAR_SIZE),
    marginBottom: scale(5),
    borderRadius: scale(RANKED_AVATAR_SIZE / 2),
  },
});
