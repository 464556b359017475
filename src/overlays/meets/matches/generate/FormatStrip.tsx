import { MeetMatchGeneratorScheme } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SideScroll, SvgIcon, Tappable, Text } from '~/components/ui';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';

export const FormatStrip = observer(({ model }: { model: GenerateMeetMatchesModel }) => (
  <SideScroll role="radiogroup" aria-label={i18n.s('matches:format')} contentContainerStyle={styles.strip}>
    {model.availableFormats.map(({ scheme, icon }) => {
      const isChosen = scheme === model.selectedFormat;
      return (
        <Tappable
          key={scheme}
          role="radio"
          aria-checked={isChosen}
          onPress={() => model.onSelectFormat(scheme)}
          style={[styles.tile, isChosen && styles.chosen]}
        >
          <View style={[styles.disc, isChosen && styles.white]}>
            <SvgIcon name={icon} size={20} />
          </View>
          <Text size={12} weight={700} align="center">
            {i18n.s(`MeetMatches:formats.${scheme}`)}
          </Text>
          {scheme === MeetMatchGeneratorScheme.LadderRun && (
            <Text size={9} weight={700} color={Colors.WHITE} style={styles.beta}>
              {i18n.s('MeetMatches:beta')}
            </Text>
          )}
        </Tappable>
      );
    })}
  </SideScroll>
));

const styles = StyleSheet.create({
  strip: { gap: scale(8), paddingHorizontal: scale(16), paddingTop: scale(12) },
  tile: {
    width: scale(90),
    minHeight: scale(96),
    alignItems: 'center',
    gap: scale(6),
    padding: scale(6),
    paddingTop: scale(12),
    borderWidth: 1.5,
    borderRadius: scale(16),
    borderColor: Colors.LIGHTGRAY,
    backgroundColor: Colors.WHITE,
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
  disc: {
    width: scale(40),
    height: scale(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(20),
    backgroundColor: Colors.LIGHTBLUE,
  },
  white: { backgroundColor: Colors.WHITE },
  beta: {
    position: 'absolute',
    top: scale(4),
    right: scale(4),
    overflow: 'hidden',
    paddingHorizontal: scale(5),
    borderRadius: scale(8),
    backgroundColor: Colors.RED,
  },
});
