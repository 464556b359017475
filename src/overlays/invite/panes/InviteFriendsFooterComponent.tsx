/*
 * Renders a centred prompt with a tappable label below it. A tap goes straight to the caller's
 * handler, so nothing here decides how a friend is invited and no state is kept.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text, Touchable } from '~/components/ui';

export const InviteFriendsFooterComponent = ({ onInviteFriend }: { onInviteFriend: () => void }) => (
  <View style={styles.footer}>
    <Text type="body" color={Colors.DARKGRAY} align="center">
      {i18n.s('common:invite_zumaro.prompt')}
    </Text>
    <Touchable onPress={onInviteFriend}>
      <Text size={14} weight={700} color={Colors.BLUE} align="center">
        {i18n.s('common:invite_zumaro')}
      </Text>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  footer: { alignItems: 'center', gap: scale(2), padding: scale(18), paddingBottom: scale(60) },
});
