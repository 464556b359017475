/*
 * Takes only a meet's id and shows a lock with a fixed translated sentence, so no name, time or
 * place can appear on it. A press posts the same route as the full card does by default. Being a
 * plain function without a base class to supply the stores, it imports them directly, and it
 * observes nothing because its content depends on its props.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { cardStyle, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

/** The card of a meet that the user may not see. Its page explains why. */
export const PrivateMeetCard = ({ meetId, style }: { meetId: number; style?: StyleProp<ViewStyle> }) => (
  <Touchable
    style={[cardStyle, styles.card, style]}
    onPress={() => stores.services.navigation.post(`/overlays/meet-detail/${meetId}`)}
  >
    <View style={styles.disc}>
      <SvgIcon name="ico-lock" size={18} color={Colors.DARKGRAY} />
    </View>
    <Text size={14} color={Colors.DARKGRAY} style={styles.words}>
      {i18n.s('MeetCard:private_description')}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(64),
    padding: scale(12),
  },
  disc: {
    width: scale(38),
    height: scale(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(19),
    backgroundColor: Colors.WHITEGRAY,
  },
  words: { flex: 1 },
});
