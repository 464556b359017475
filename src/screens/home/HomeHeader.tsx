/*
 * Draws the top row of the home screen: the user's picture and name, which open the account
 * profile, then a button for notifications and one for creating something. Name and picture are
 * read from the user's state inside an observer, so an edited profile shows at once.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Initial } from '~/components/players/Initial';
import { IconButton, Image, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

/**
 * Returns a handler, so the ones below are created once and keep their identity between renders.
 * The navigation service is looked up on the press, not when this module loads.
 */
const open = (uri: string) => () => void stores.services.navigation.post(uri);
const onAccountProfile = open('/overlays/account/profile');
const onShowNotifications = open('/overlays/notifications');
const onCreate = open('/overlays/create');

export const HomeHeader = observer(() => {
  const { imageUrl, name } = stores.states.user;
  return (
    <View style={styles.row}>
      <Touchable style={styles.user} onPress={onAccountProfile}>
        <View style={styles.disc}>
          <Initial name={name} size={15} />
          {/* Each new picture gets a new URL, so the cached image is never stale. */}
          {imageUrl && <Image source={imageUrl} loadingDisabled containStyles={StyleSheet.absoluteFill} />}
        </View>
        <Text size={17} weight={800} numberOfLines={1} style={styles.name}>
          {name}
        </Text>
      </Touchable>
      <IconButton
        icon="ico-bell"
        size={22}
        label={i18n.s('NotificationsOverlay:notifications')}
        onPress={onShowNotifications}
      />
      <IconButton
        icon="ico-plus-fill"
        size={26}
        color={Colors.BLUE}
        label={i18n.s('common:create')}
        onPress={onCreate}
      />
    </View>
  );
});

/**
 * The user part takes the free width and pushes the buttons to the right, and a long name shrinks
 * to one line. Its minimum height of 44 isn't scaled, so the area to tap never gets smaller on
 * small screens.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: scale(16),
    paddingRight: scale(6),
    paddingBottom: verticalScale(2),
  },
  user: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(10), minHeight: 44 },
  disc: {
    width: scale(36),
    height: scale(36),
    borderRadius: scale(18),
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: Colors.BLUE,
  },
  name: { flexShrink: 1 },
});
