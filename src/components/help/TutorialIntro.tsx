import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';

interface Props {
  picture: ImageSourcePropType;
  note: string;
  /** Tells the user to swipe. */
  hint: string;
  onNext: () => void;
}

/** The first page of a tutorial. */
export const TutorialIntro = ({ picture, note, hint, onNext }: Props) => (
  <View style={styles.page}>
    <Image aria-hidden source={picture} resizeMode="contain" style={styles.picture} />
    <Text size={20} weight={800} align="center">
      {note}
    </Text>
    <Text size={14} align="center">
      {hint}
    </Text>
    <Touchable aria-label={i18n.s('kit:next')} onPress={onNext}>
      <SvgIcon name="ico-long-left-arrow" size={48} rotate={180} color={Colors.BLUE} />
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(22),
    padding: scale(24),
  },
  picture: { width: scale(290), height: scale(280), flexShrink: 1 },
});
