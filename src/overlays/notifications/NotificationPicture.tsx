/*
 * Draws the round picture at the start of a notification row. An image of the referenced object
 * comes first; without one, the disc shows an icon on a colour that depends on the kind of
 * reference and, for a meet, on the user's status. A notification without a reference type gets a
 * gray disc with the app's icon.
 */
import { NotificationReferenceType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName, SPORT_ICON_MAP, textColorOn } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Image, SvgIcon } from '~/components/ui';
import { Group } from '~/stores/groups';
import { Meet } from '~/stores/meets';
import type { Notification } from '~/stores/notifications';

const DISC = 34;
const { Player, Meet: OfMeet, Group: OfClub, Content, Competition } = NotificationReferenceType;

const ICONS: Partial<Record<NotificationReferenceType, IconName>> = {
  [Player]: 'ico-user',
  [OfMeet]: 'ico-calendar',
  [OfClub]: 'ico-people',
  [Content]: 'ico-chat',
  [Competition]: 'ico-trophy',
};

/** The picture of what the notification is about. */
export const NotificationPicture = observer(({ notification }: { notification: Notification }) => {
  const { reference, referenceType } = notification;
  // Not every kind of reference has an image, hence the check with `in`.
  const imageUrl = reference && 'imageUrl' in reference ? reference.imageUrl : null;
  if (imageUrl)
    return (
      <View style={styles.disc}>
        <Image source={imageUrl} loadingDisabled containStyles={StyleSheet.absoluteFill} />
      </View>
    );
  const sport = reference instanceof Group ? reference.sport : undefined;
  // The raw field is tested because null and undefined both mean that the notification refers to
  // nothing.
  const isAboutSomething = notification.rawValue('reference_type') != null;
  // A club shows the icon of its sport if there is one, and otherwise the icon for its type.
  const icon = (sport && SPORT_ICON_MAP[sport.key]) ?? ICONS[referenceType];
  const color = isAboutSomething ? groundOf(notification) : Colors.LIGHTGRAY;
  return (
    <View style={[styles.disc, { backgroundColor: color }]}>
      <SvgIcon name={(isAboutSomething && icon) || 'ico-zumaro'} size={18} color={textColorOn(color)} />
    </View>
  );
});

/**
 * A meet's colour shows the user's RSVP status, and would be invisible on the background of a read
 * notification.
 */
function groundOf({ read, reference, referenceType }: Notification): string {
  // Needs no loaded reference, unlike the meet's colour. A meet notification whose meet is not
  // loaded falls through to yellow.
  if (referenceType === Competition) return Colors.BLUE;
  if (!(reference instanceof Meet)) return Colors.YELLOW;
  // Only gray on a read notification is swapped for white; an unread one keeps the gray.
  return read && reference.userColor === Colors.LIGHTGRAY ? Colors.WHITE : reference.userColor;
}

/**
 * Half of `DISC`, 17 for 34, makes the circle, and `overflow` crops the image to it.
 */
const styles = StyleSheet.create({
  disc: {
    width: scale(DISC),
    height: scale(DISC),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(DISC / 2),
    overflow: 'hidden',
    backgroundColor: Colors.BLUE,
  },
});
