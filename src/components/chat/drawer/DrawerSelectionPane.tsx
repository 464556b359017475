/*
 * Draws six buttons, three to a row, which either switch the drawer to another pane or open a
 * picker outside it. Stickers, players and clubs go through onChangePane. Photos, GIFs and
 * activities hand a callback to a dialog or overlay, and sending starts in that callback, so
 * nothing is sent if it is not called.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, type IconName, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { type Activity, sendActivities, sendGif, sendPhotos } from './sending';
import { DrawerPanes } from './DrawerPanes';

interface Props {
  channel: Channel;
  onChangePane: (pane: DrawerPanes) => void;
  onCloseDrawer: () => void;
}

const PHOTOS = { multiple: true, selectionLimit: 4, maxWidth: 1280, maxHeight: 1280, quality: 0.8 };

/** The drawer's first pane: a button for each kind of attachment. */
export function DrawerSelectionPane({ channel, onChangePane, onCloseDrawer }: Props) {
  const { app, navigation } = stores.services;
  const pickPhotos = () =>
    app.ui.showMediaPicker(PHOTOS, (files) => {
      // An empty choice sends nothing and leaves the drawer open.
      if (!files.length) return;
      // Closes before sending, because sendPhotos waits for the uploads and the drawer would
      // otherwise cover the chat in the meantime.
      onCloseDrawer();
      void sendPhotos(channel, files);
    });
  // The callback runs later, with the activities chosen in the overlay. The drawer closes without
  // waiting for it, so it closes even when the choice turns out empty.
  const pickActivities = () => {
    void navigation.post('/overlays/share-activity', {}, (activities: readonly Activity[]) => {
      if (activities.length) void sendActivities(channel, activities);
    });
    onCloseDrawer();
  };
  // Takes two steps: the dialog yields the GIF, then the previewer gets it together with a
  // function that sends it. The message goes out when the previewer calls that function with a
  // caption.
  const pickGif = () =>
    app.ui.showGiphyDialog(({ media }) => {
      app.ui.hideGiphyDialog();
      const send = (caption: string) => void sendGif(channel, media, caption);
      void navigation.post('/overlays/giphy-previewer', media, send);
    });
  return (
    <View style={styles.grid}>
      <Item icon="ico-image" label={i18n.s('Chat:drawer.photos')} onPress={pickPhotos} />
      <Item icon="ico-gifs" label={i18n.s('Chat:drawer.gifs')} onPress={pickGif} />
      <Item
        icon="ico-ree-frame"
        label={i18n.s('Chat:drawer.stickers')}
        onPress={() => onChangePane(DrawerPanes.Stickers)}
      />
      <Item icon="ico-calendar" label={i18n.s('Chat:drawer.activities')} onPress={pickActivities} />
      <Item
        icon="ico-ball-boy"
        label={i18n.s('Chat:drawer.players')}
        onPress={() => onChangePane(DrawerPanes.Players)}
      />
      <Item
        icon="ico-home"
        label={i18n.s('Chat:drawer.clubs')}
        onPress={() => onChangePane(DrawerPanes.Groups)}
      />
    </View>
  );
}

const Item = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Touchable onPress={onPress} style={styles.item}>
    <View style={styles.tile}>
      <SvgIcon name={icon} size={25} color={Colors.BLUE} />
    </View>
    <Text size={12.5} align="center">
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: verticalScale(14),
    paddingTop: verticalScale(14),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  item: { width: `${100 / 3}%`, alignItems: 'center', gap: verticalScale(6) },
  tile: {
    width: scale(56),
    height: scale(56),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
