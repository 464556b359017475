import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import { rankingStyles } from '../RankedPlayerRow';
import type { DuprRankingsModel } from './DuprRankingsModel';

export const RATINGS = [
  { key: 'duprDoubles', textKey: 'matches:doubles' },
  { key: 'duprSingles', textKey: 'matches:singles' },
] as const;

/** The user's own place, and the column titles, which sort the list. */
export const DuprRankingsHeader = observer(({ model }: { model: DuprRankingsModel }) => (
  <View style={rankingStyles.row}>
    <Text size={12} style={styles.place}>
      {model.currentRanking > 0 && `${i18n.s('stats:current_rank')}: ${model.currentRanking}`}
    </Text>
    {RATINGS.map(({ key, textKey }) => {
      const isActive = key === model.sortBy;
      return (
        <Touchable
          key={key}
          {...selectedState(isActive)}
          onPress={() => model.onSort(key)}
          style={styles.title}
        >
          <Text size={11} weight={isActive ? 800 : 600} color={isActive ? Colors.BLACK : Colors.DARKGRAY}>
            {i18n.s(textKey)}
          </Text>
          {isActive && <SvgIcon name="ico-arrow-down-fill" size={9} />}
        </Touchable>
      );
    })}
  </View>
));

const styles = StyleSheet.create({
  place: { flex: 1, paddingLeft: scale(4) },
  title: {
    flexDirection: 'row',
    gap: scale(1),
    minWidth: scale(60),
    minHeight: scale(32),
    alignItems: 'center',
    justifyContent: 'center',
  },
});
