import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { chunk } from '~/common/utilities';
import { Carousel, Tappable, Text } from '~/components/ui';
import { COURT_COUNT, courtOf, courtWord } from '../courts';
import { withCount } from '../selection';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { PickerHeading } from './PickerHeading';

const PAGES = chunk(
  Array.from({ length: COURT_COUNT }, (_, index) => index),
  4,
);

export const CourtPicker = observer(({ model }: { model: GenerateMeetMatchesModel }) => {
  const { meet, sublocationsIdx } = model;
  const title = i18n.s('common:select_x', { x: courtWord(meet, COURT_COUNT).toLowerCase() });
  return (
    <View>
      <PickerHeading title={withCount(title, sublocationsIdx.length)} />
      <Carousel
        items={PAGES}
        keyOf={(_, page) => page}
        renderItem={(courts) => (
          <View style={styles.page}>
            {courts.map((index) => {
              const isChosen = sublocationsIdx.includes(index);
              return (
                <Tappable
                  key={index}
                  role="checkbox"
                  aria-checked={isChosen}
                  onPress={() => model.toggleCourt(index)}
                  style={[styles.tile, isChosen && styles.chosen]}
                >
                  <Text size={13} weight={700} align="center" numberOfLines={2}>
                    {courtOf(meet, index)}
                  </Text>
                </Tappable>
              );
            })}
          </View>
        )}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flexDirection: 'row' },
  tile: {
    flex: 1,
    minHeight: scale(52),
    justifyContent: 'center',
    marginHorizontal: scale(3),
    borderWidth: 1.5,
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
