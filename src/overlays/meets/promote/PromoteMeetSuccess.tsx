/*
 * Shows the page that follows a sent promotion: the number of players reached, and below it a text
 * about the meet that the host can copy or share. The text comes from the same share target lookup
 * for display, clipboard and share sheet, so all three carry identical words. The cross at the top
 * and the button in the footer both call `onClose`, and the page keeps no state of its own.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { findShareTarget } from '~/components/sharing/shareTarget';
import { Button, Footer, IconButton, SvgIcon, Text, TopSpace, Touchable } from '~/components/ui';
import { copyText } from '~/platform/clipboard';
import { shareText } from '~/platform/share';
import stores from '~/stores';

interface Props {
  /**
   * The lookup of the share target takes a string, so the component converts this id.
   */
  meetId: number;
  /**
   * Goes into the heading as it is; the caller replaces a missing number with 0.
   */
  reach: number;
  onClose: () => void;
}

/**
 * Created once at module level, so every render passes the same transition object.
 */
const fadeIn = new TransitionConfig(TransitionTypes.FADE_IN, 300);

/** Confirms that the notifications were sent, and offers to share the meet with friends. */
export const PromoteMeetSuccess = observer(({ meetId, reach, onClose }: Props) => {
  // The target can be missing. The message is then an empty string and the share title falls back
  // to the app name, so the page still renders.
  const meet = findShareTarget('meet', String(meetId));
  const message = meet?.message(meet.uri) ?? '';
  const onCopy = async () => {
    // The confirmation waits for the copy to finish, so it doesn't appear if copying fails.
    await copyText(message);
    stores.services.app.ui.indicate(i18n.s('ShareActionSheetOverlay:share_message.copied'));
  };
  // A cancelled share is not an error.
  const onShare = () => void shareText({ title: meet?.name || 'Zumaro', message }).catch(() => {});
  // The head has `flex: 1` and the sheet `flexGrow: 0`. The sheet is thus only as tall as its
  // content and the head takes the remaining height; a long message scrolls inside the sheet.
  return (
    <Transition enter={fadeIn} style={styles.page}>
      <TopSpace extraSpace={4} />
      <IconButton icon="ico-cancel" label={i18n.s('common:close')} style={styles.close} onPress={onClose} />
      <View style={styles.head}>
        <View style={styles.disc}>
          <SvgIcon name="ico-speaker" size={42} color={Colors.BLUE} rotate={-15} />
        </View>
        <Text size={24} weight={900} align="center" role="heading">
          {i18n.s('PromoteMeetOverlay:promoted', { reach })}
        </Text>
      </View>
      <ScrollView style={styles.sheet} contentContainerStyle={styles.content}>
        <Text type="groupLabel" align="center">
          {i18n.s('PromoteMeetOverlay:share_friends')}
        </Text>
        <View style={styles.box}>
          <Text type="body" italics selectable>
            {message}
          </Text>
          <View style={styles.links}>
            <Link
              icon="ico-copy"
              label={i18n.s('ShareActionSheetOverlay:share_message.cta')}
              onPress={onCopy}
            />
            <Link icon="ico-share" label={i18n.s('common:share')} onPress={onShare} />
          </View>
        </View>
      </ScrollView>
      <Footer style={styles.footer}>
        <Button label={i18n.s('common:done')} onPress={onClose} />
      </Footer>
    </Transition>
  );
});

/**
 * A text button with an icon, used for the two actions under the message. It can be declared after
 * the component that uses it, because it is first read when that component renders.
 */
const Link = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Touchable style={styles.link} onPress={onPress}>
    <SvgIcon name={icon} size={16} color={Colors.BLUE} />
    <Text size={13} weight={700} color={Colors.BLUE}>
      {label}
    </Text>
  </Touchable>
);

/**
 * The disc's radius of 46 is half of its 92, which makes a circle. The `minHeight` of `link` is
 * not scaled, so the touch area keeps its height on small screens.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.YELLOW },
  close: { alignSelf: 'flex-end', marginRight: scale(4) },
  head: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(14),
    padding: scale(32),
  },
  disc: {
    width: scale(92),
    height: scale(92),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(46),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(8)}px ${scale(20)}px ${scale(-8)}px rgba(70, 55, 0, 0.4)`,
  },
  sheet: {
    flexGrow: 0,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  content: { gap: verticalScale(10), padding: scale(16), paddingTop: verticalScale(20) },
  box: { padding: scale(16), borderRadius: scale(16), backgroundColor: Colors.LIGHTBLUE },
  links: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: scale(24),
    marginTop: verticalScale(14),
    paddingTop: verticalScale(8),
    borderTopWidth: 1,
    borderTopColor: Colors.PALEBLUE,
  },
  link: { flexDirection: 'row', alignItems: 'center', gap: scale(7), minHeight: 44 },
  footer: { boxShadow: 'none' },
});
