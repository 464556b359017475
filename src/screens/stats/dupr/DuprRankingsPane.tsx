import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { placeOf } from '~/components/communities/communityNames';
import { Colors, PagedListView, scale, SvgIcon, Text } from '~/components/ui';
import type { DuprRanking } from '~/stores/statistics';
import { RankedPlayerRow } from '../RankedPlayerRow';
import { RankingLoading } from '../RankingLoading';
import { usePaneModel } from '../usePaneModel';
import { DuprRankingsFilters } from './DuprRankingsFilters';
import { DuprRankingsHeader, RATINGS } from './DuprRankingsHeader';
import { DuprRankingsModel } from './DuprRankingsModel';

const DuprRankingsEmpty = () => (
  <View style={styles.empty}>
    <SvgIcon name="ico-dupr" size={64} color={Colors.DUPRBLUE} />
    <Text type="section" align="center">
      {i18n.s('dupr:empty')}
    </Text>
  </View>
);

export function DuprRankingsPane() {
  const model = usePaneModel(() => new DuprRankingsModel());
  const renderItem = (ranking: DuprRanking, index: number) => {
    const { player, gender, community } = ranking;
    const facts = [gender && i18n.s(`common:player_gender.${gender}`), community && placeOf(community.name)];
    return (
      <RankedPlayerRow
        place={index + 1}
        player={player}
        detail={
          <Text type="note" numberOfLines={1}>
            {facts.filter(Boolean).join(' • ')}
          </Text>
        }
        figures={RATINGS.map(({ key }) => ({
          text: String(ranking[key] ?? 'NR'),
          isMain: key === model.sortBy,
        }))}
      />
    );
  };
  return (
    <>
      <DuprRankingsFilters model={model} />
      <DuprRankingsHeader model={model} />
      <PagedListView
        list={model.list}
        renderItem={renderItem}
        skeleton={<RankingLoading />}
        empty={<DuprRankingsEmpty />}
      />
    </>
  );
}

const styles = StyleSheet.create({ empty: { alignItems: 'center', gap: scale(12), padding: scale(40) } });
