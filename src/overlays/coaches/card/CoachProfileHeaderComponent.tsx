/*
 * Shows the avatar, name and message button of a coach, or nothing as long as the user is missing
 * or has no name. It does not open the chat itself but hands the press to onShowChat, which lets
 * the parent suppress it during a drag.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Button, Colors, scale, SvgIcon, Text } from '~/components/ui';
import type { Coach } from '~/stores/coaches';

interface Props {
  coach: Coach;
  onShowChat: () => void;
}

export const CoachProfileHeaderComponent = observer(({ coach: { user }, onShowChat }: Props) =>
  user?.hasName ? (
    <View style={styles.header}>
      <View style={styles.person}>
        <PlayerAvatar player={user} size={100} disabled style={styles.avatar} imageStyle={styles.ring}>
          <View style={[styles.ring, styles.badge]}>
            <SvgIcon name="ico-whistle" size={16} color={Colors.WHITE} />
          </View>
        </PlayerAvatar>
        <Text size={20} weight={800} role="heading" numberOfLines={2} style={styles.name}>
          {user.name}
        </Text>
      </View>
      <Button
        size="sm"
        iconLeft="ico-chat"
        label={i18n.s('CoachDetailInfoComponent:message')}
        onPress={onShowChat}
      />
    </View>
  ) : null,
);

/**
 * The negative margin lifts the avatar 36 above the header's top edge, and without pointer events
 * it does not catch touches there. The avatar image and the whistle badge share the ring style, so
 * both get the same white border. The badge is 34 wide with a radius of 17, which makes it a
 * circle.
 */
const styles = StyleSheet.create({
  header: { gap: scale(14), paddingHorizontal: scale(16) },
  person: { flexDirection: 'row', alignItems: 'flex-end', gap: scale(14) },
  avatar: { marginTop: scale(-36), pointerEvents: 'none' },
  ring: { borderWidth: scale(3), borderColor: Colors.WHITE },
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: scale(34),
    height: scale(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(17),
    backgroundColor: Colors.BLUE,
  },
  name: { flex: 1 },
});
