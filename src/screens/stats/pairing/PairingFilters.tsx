import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { ChipRow, Colors, scale, Text, TextFilters, verticalScale } from '~/components/ui';
import { ActiveSportChip } from '../ActiveSportChip';
import { PaneNote } from '../PaneNote';
import { rankingStyles } from '../RankedPlayerRow';
import type { PairingModel } from './PairingModel';

/** The list header: the note, the sport and type choosers, and the column titles. */
export const PairingFilters = observer(({ model }: { model: PairingModel }) => {
  const { category, pairings, type, list } = model;
  return (
    <>
      <PaneNote text={i18n.s(`stats:${category}.note`)} />
      <View style={styles.choosers}>
        <ChipRow>
          <ActiveSportChip onReselect={list.refresh} />
        </ChipRow>
        {pairings.length > 0 && (
          <TextFilters
            options={pairings}
            initialValue={type}
            onSelect={model.onChangePairing}
            textSize={13}
            style={styles.types}
          />
        )}
      </View>
      <Text size={13} style={styles.description}>
        {i18n.s(`stats:type.${type}.description`)}
      </Text>
      {(list.state === 'ready' || list.state === 'loading') && (
        <View style={[rankingStyles.row, styles.titles]}>
          {['matches:matches', 'matches:win_pct'].map((key) => (
            <Text
              key={key}
              size={11.5}
              color={Colors.DARKGRAY}
              align="center"
              keepsSize
              style={rankingStyles.column}
            >
              {i18n.s(key)}
            </Text>
          ))}
        </View>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  choosers: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  types: { paddingHorizontal: scale(8) },
  description: { paddingHorizontal: scale(16), paddingTop: verticalScale(12) },
  titles: { justifyContent: 'flex-end', paddingVertical: verticalScale(6) },
});
