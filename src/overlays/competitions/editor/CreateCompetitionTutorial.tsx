/*
 * Draws the page that explains competitions before the form: a trophy and a heading, then two
 * illustrated features in a scroll view, with a button below in a footer that stays in place. It
 * keeps no state of its own. Pressing the button only calls `onShowUpsertForm`, so the caller
 * decides what replaces the page.
 */
import { type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, Footer, type IconName, Image, Images, scale, SvgIcon, Text } from '~/components/ui';

/** The introduction that precedes the form of every new competition. */
export const CreateCompetitionTutorial = ({ onShowUpsertForm }: { onShowUpsertForm: () => void }) => (
  <>
    <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
      <Image
        source={Images.trophy()}
        resizeMode="contain"
        align="center"
        loadingDisabled
        style={styles.trophy}
      />
      <Text size={18} weight={800} align="center">
        {i18n.s('UpsertCompetitionTutorialComponent:note')}
      </Text>
      <Feature
        icon="ico-ball-boy"
        title={i18n.s('UpsertCompetitionTutorialComponent:registration_title')}
        note={i18n.s('UpsertCompetitionTutorialComponent:registration_note')}
        picture={Images.competitionTutorialRegistration()}
        ratio={432 / 633}
      />
      <Feature
        isMirrored
        icon="ico-elimination"
        title={i18n.s('UpsertCompetitionTutorialComponent:drawing_title')}
        note={i18n.s('UpsertCompetitionTutorialComponent:drawing_note')}
        picture={Images.competitionTutorialDrawing()}
        ratio={449 / 691}
      />
    </ScrollView>
    <Footer>
      <Button label={i18n.s('common:continue')} onPress={onShowUpsertForm} />
    </Footer>
  </>
);

interface FeatureProps {
  icon: IconName;
  title: string;
  note: string;
  picture: ImageSourcePropType;
  /**
   * Width divided by height, as the height is computed from it. At 432 / 633 a width of 130 gives
   * a height of about 190; at 449 / 691 it gives about 200.
   */
  ratio: number;
  /**
   * Swaps the sides through the row direction alone, so the text still comes before the picture in
   * the element tree.
   */
  isMirrored?: boolean;
}

/**
 * Shared by the features, so their pictures are equally wide and differ only in height.
 */
const PICTURE_WIDTH = scale(130);

const Feature = ({ icon, title, note, picture, ratio, isMirrored }: FeatureProps) => (
  <View style={[styles.feature, isMirrored && styles.mirrored]}>
    <View style={styles.texts}>
      <View style={styles.badge}>
        <SvgIcon name={icon} size={20} />
      </View>
      <Text type="groupLabel" role="heading" color={Colors.BLACK}>
        {title}
      </Text>
      <Text size={14} weight={500}>
        {note}
      </Text>
    </View>
    <Image
      source={picture}
      resizeMode="contain"
      loadingDisabled
      style={{ width: PICTURE_WIDTH, height: PICTURE_WIDTH / ratio }}
    />
  </View>
);

/**
 * `mirrored` has to follow `feature` in the style array to override its `row`. The badge is a
 * circle because its radius is half its side.
 */
const styles = StyleSheet.create({
  content: { gap: scale(12), paddingHorizontal: scale(24), paddingBottom: scale(24) },
  trophy: { width: scale(84), height: scale(84) },
  feature: { flexDirection: 'row', alignItems: 'center', gap: scale(20) },
  mirrored: { flexDirection: 'row-reverse' },
  texts: { flex: 1, gap: scale(6) },
  badge: {
    width: scale(40),
    height: scale(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(20),
    backgroundColor: Colors.YELLOW,
  },
});
