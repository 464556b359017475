/*
 * Draws a white card that imitates a system notification, so that a host can see what players will
 * get. The caller passes the finished title and body; the component adds the clock time and a
 * layout that depends on the platform. On Android a line with the app name and time stands above
 * the title and the icon sits on a disc, while elsewhere the time shares the title's line and the
 * icon sits on a rounded square.
 */
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { SvgIcon, Text } from '~/components/ui';

interface Props {
  title: string;
  body: string;
  style?: StyleProp<ViewStyle>;
}

/** A notification preview in the style of the current platform. */
export const MockNotification = ({ title, body, style }: Props) => {
  // The time is that of the current render, as if the notification had just arrived, and not the
  // start of the meet.
  const time = getMoment().format(i18n.s('datetime:time_format'));
  const isAndroid = Platform.OS === 'android';
  return (
    <View style={[styles.notice, style]}>
      <View style={[styles.tile, isAndroid && styles.disc]}>
        <SvgIcon name="ico-victory" size={20} color={Colors.BLUE} />
      </View>
      <View style={styles.words}>
        {isAndroid && <Text type="note">Zumaro · {time}</Text>}
        <View style={styles.line}>
          <Text size={13} weight={700} numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          {!isAndroid && <Text type="note">{time}</Text>}
        </View>
        <Text size={13} weight={500}>
          {body}
        </Text>
      </View>
    </View>
  );
};

/**
 * `disc` follows `tile` in the style array and so overrides its radius: 17 is half of the tile's
 * 34, which makes a circle.
 */
const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    gap: scale(10),
    width: '100%',
    padding: scale(12),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(8)}px ${scale(20)}px ${scale(-8)}px rgba(70, 55, 0, 0.4)`,
  },
  tile: {
    width: scale(34),
    height: scale(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(8),
    backgroundColor: Colors.YELLOW,
  },
  disc: { borderRadius: scale(17) },
  words: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(8) },
  title: { flex: 1 },
});
