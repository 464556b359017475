/*
 * Holds the two small pieces that the summary bar and the review share, both drawn from their
 * props alone.
 */
import { StyleSheet, View } from 'react-native';
import { Colors, scale, SvgIcon, Text, verticalScale } from '~/components/ui';

/** A number above its caption. */
export const Figure = ({
  value,
  caption,
  isLarge,
}: {
  value: number;
  caption: string;
  isLarge?: boolean;
}) => (
  <View accessible style={isLarge ? styles.large : styles.small}>
    <Text size={isLarge ? 26 : 20} weight={800} align="center">
      {value}
    </Text>
    <Text size={isLarge ? 12 : 10.5} color={Colors.DARKGRAY} align="center" numberOfLines={2}>
      {caption}
    </Text>
  </View>
);

/**
 * Accepts missing or empty text and then draws nothing, so callers can pass an optional warning
 * without a check.
 */
export const FormatWarning = ({ text }: { text?: string }) =>
  text ? (
    <View role="alert" style={styles.warning}>
      <SvgIcon name="ico-transparent-warning" size={18} color={Colors.RED} />
      <Text size={13} style={styles.large}>
        {text}
      </Text>
    </View>
  ) : null;

const styles = StyleSheet.create({
  large: { flex: 1 },
  small: { maxWidth: scale(90) },
  warning: { flexDirection: 'row', alignItems: 'center', gap: scale(8), marginBottom: verticalScale(10) },
});
