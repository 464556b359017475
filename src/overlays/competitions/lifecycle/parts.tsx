import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Colors, OverlayHeader, scale, Text, verticalScale } from '~/components/ui';
import { PictureDisc } from '../CelebrationCard';

interface HeaderProps {
  title: string;
  description: string;
  color: string;
  onBack: () => void;
}

export const ColoredHeader = ({ title, description, color, onBack }: HeaderProps) => (
  <View style={{ backgroundColor: color }}>
    <OverlayHeader
      title={title}
      titleStyle={styles.white}
      backIconColor={Colors.WHITE}
      showBackButton
      shadow={false}
      onBack={onBack}
      style={{ backgroundColor: color }}
    />
    <Text size={14} weight={700} align="center" color={Colors.WHITE} style={styles.description}>
      {description}
    </Text>
  </View>
);

/** What the step is going to do. */
export const StepNote = ({
  picture,
  color,
  text,
}: {
  picture: ImageSourcePropType;
  color: string;
  text: string;
}) => (
  <View style={styles.note}>
    <PictureDisc picture={picture} color={color} size={120} />
    <Text size={15} align="center">
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  white: { color: Colors.WHITE },
  description: {
    paddingHorizontal: scale(28),
    paddingTop: verticalScale(4),
    paddingBottom: verticalScale(16),
  },
  note: {
    alignItems: 'center',
    gap: verticalScale(14),
    paddingVertical: verticalScale(24),
    paddingHorizontal: scale(24),
  },
});
