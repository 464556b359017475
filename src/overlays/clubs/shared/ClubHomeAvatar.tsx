/*
 * Draws a club's round picture, or the disc of its sport when it has none, and makes it pressable
 * for those who may change it. A press opens the media picker, and the first picture chosen goes
 * to the group service under the club's id. Nothing is handed back to the component: as an
 * observer it redraws when the group's imageUrl changes.
 */
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { SportDisc } from '~/components/sports/SportDisc';
import { BaseStyles, Colors, Image, scale, SvgIcon, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';

interface Props {
  group: Group;
  size?: number;
  /** In the detail's header only staff can change the picture, and no camera icon is shown. */
  context?: 'detail';
  style?: StyleProp<ViewStyle>;
}

function pickAvatar(id: number): void {
  const { app, groups } = stores.services;
  const options = {
    title: i18n.s('groups:select_group_image'),
    quality: 0.8,
    maxWidth: 480,
    maxHeight: 480,
    includeBase64: true,
  };
  app.ui.showMediaPicker(options, ([picture]) => {
    // Closing the picker with an empty list leaves `picture` undefined, and then nothing is sent.
    if (picture) void groups.group.updateGroupAvatar(id, picture.data ?? null, picture.uri);
  });
}

export const ClubHomeAvatar = observer(({ group, size = 80, context, style }: Props) => {
  // Half the size as radius makes a circle: 80 gives sides of scale(80) and a radius of scale(40).
  const round = { width: scale(size), height: scale(size), borderRadius: scale(size / 2) };
  const picture = group.imageUrl ? (
    <Image source={group.imageUrl} loadingDisabled containStyles={[round, BaseStyles.bgBlue]} />
  ) : (
    <SportDisc sportId={group.sportId} size={size} color={Colors.GREEN} />
  );
  // An admin of a club that is not external gets a plain view in the detail and a button
  // elsewhere; for an external club it is a button in both.
  const canUpdate = group.isUserAdmin && (group.isExternal || !context);
  if (!canUpdate) return <View style={[round, style]}>{picture}</View>;
  return (
    <Touchable
      aria-label={i18n.s('groups:select_group_image')}
      onPress={() => pickAvatar(group.id)}
      style={[round, style]}
    >
      {picture}
      {!group.imageUrl && !context && (
        <View style={styles.camera}>
          <SvgIcon name="ico-camera" size={15} color={Colors.BLUE} />
        </View>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  camera: {
    position: 'absolute',
    right: -scale(2),
    bottom: -scale(2),
    width: scale(28),
    height: scale(28),
    borderRadius: scale(14),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
});
