import type { ReactNode } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Colors, Image, Images, scale, Text, TransitionTypes } from '~/components/ui';
import { CloseAbove } from '~/components/ui/dialogs/CloseAbove';
import { Layer } from '~/components/ui/dialogs/Layer';

interface Props {
  visible: boolean;
  badge: ReactNode;
  title: string;
  message?: string;
  onClose: () => void;
  /** The buttons. */
  children: ReactNode;
}

/** A card with confetti, for the start and the end of a competition. */
export const CelebrationCard = ({ visible, badge, title, message, onClose, children }: Props) => (
  <Layer visible={visible} label={title} enter={TransitionTypes.SLIDE_IN_UP} onTintPress={onClose}>
    <View style={styles.confetti}>
      <Image source={Images.flairTop()} loadingDisabled containStyles={styles.top} />
      <Image
        source={Images.flairBottom()}
        resizeMode="contain"
        loadingDisabled
        containStyles={styles.bottom}
      />
    </View>
    <View style={styles.place}>
      <CloseAbove color={Colors.DARKGRAY} onPress={onClose} />
      <View style={styles.card}>
        <Image source={Images.bubbles()} loadingDisabled containStyles={styles.bubbles} />
        <View style={styles.badge}>{badge}</View>
        <Text type="largeTitle" align="center" role="heading">
          {title}
        </Text>
        {message && (
          <Text type="body" align="center">
            {message}
          </Text>
        )}
        <View style={styles.buttons}>{children}</View>
      </View>
    </View>
  </Layer>
);

/** A picture in a coloured circle. */
export const PictureDisc = ({
  picture,
  color,
  size = 110,
}: {
  picture: ImageSourcePropType;
  color: string;
  size?: number;
}) => (
  <View
    style={[
      styles.disc,
      { width: scale(size), height: scale(size), borderRadius: scale(size / 2), backgroundColor: color },
    ]}
  >
    <Image
      source={picture}
      resizeMode="contain"
      loadingDisabled
      style={{ width: scale(size * 0.64), height: scale(size * 0.64) }}
    />
  </View>
);

const styles = StyleSheet.create({
  confetti: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  top: { position: 'absolute', top: 0, width: '100%', height: scale(110) },
  bottom: { position: 'absolute', bottom: 0, width: scale(160), height: scale(160) },
  place: { flex: 1, justifyContent: 'center', paddingHorizontal: scale(24), pointerEvents: 'box-none' },
  card: {
    overflow: 'hidden',
    gap: scale(4),
    padding: scale(20),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
  bubbles: { position: 'absolute', top: 0, left: 0, right: 0, height: scale(150) },
  badge: { alignSelf: 'center', marginVertical: scale(8) },
  buttons: { gap: scale(8), marginTop: scale(14) },
  disc: { alignItems: 'center', justifyContent: 'center' },
});
