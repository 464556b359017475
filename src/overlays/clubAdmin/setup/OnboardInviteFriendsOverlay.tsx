/*
 * Builds an invitation text for the club and shows it on a card with one button to copy it and one
 * to share it. Both buttons work on the very string that is displayed, and both confirm a copied
 * message with the same notice. The arrow leads on to the first activity whether or not anything
 * was sent.
 */
import { Image, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { clubInvitation } from '~/components/sharing/clubInvitation';
import { Colors, type IconName, Images, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { copyText } from '~/platform/clipboard';
import { shareText } from '~/platform/share';
import type { Group } from '~/stores/groups';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { SetupStep } from './SetupStep';

/**
 * The result of onPress is ignored, so an async handler must deal with its own failures, as copy
 * and share below do.
 */
const CardAction = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => unknown }) => (
  <Touchable onPress={onPress} style={styles.action}>
    <SvgIcon name={icon} size={18} color={Colors.BLUE} />
    <Text size={14} weight={700} color={Colors.BLUE}>
      {label}
    </Text>
  </Touchable>
);

/** Offers a message with the new club's code to copy or share. */
export default class OnboardInviteFriendsOverlay extends ClubAdminOverlay {
  /**
   * The notice waits for the clipboard, so it appears only after the text has really been copied.
   * A rejected copy shows an error instead.
   */
  private async copy(message: string) {
    const { ui } = this.stores.services.app;
    try {
      await copyText(message);
      ui.indicate(i18n.s('channels:message_copied'));
    } catch {
      ui.indicateError();
    }
  }

  private async share(message: string) {
    // A rejected share becomes null and ends without any notice, so unlike a failed copy it shows
    // no error. Only the outcome 'copied' needs telling, because in that case no share sheet has
    // appeared.
    const outcome = await shareText({ title: 'Zumaro', message }).catch(() => null);
    // A browser without a share sheet copies the message instead.
    if (outcome === 'copied') this.stores.services.app.ui.indicate(i18n.s('channels:message_copied'));
  }

  protected override renderClub(club: Group) {
    const { id, name, refCode } = club;
    // The translated text receives the club's name and code first; clubInvitation then makes the
    // final message from it.
    const text = i18n.s('OnboardGroup:invite.message', { club_name: name, club_code: refCode });
    const message = clubInvitation(club, text);
    const onPress = () =>
      this.stores.services.navigation.post(`/overlays/groups/${id}/onboard/create-activity`);
    // No onBack is passed, so the page shows no back button. The steps before it were closed when
    // the club was named, or lie behind a choice already made.
    return (
      <SetupStep
        title={i18n.s('OnboardGroup:invite.title')}
        subtitle={i18n.s('OnboardGroup:invite.description')}
        next={{ onPress }}
      >
        <View style={styles.card}>
          <Image aria-hidden source={Images.postalStripes()} resizeMode="cover" style={styles.stripes} />
          <Text selectable monospace size={14} weight={400} align="center" style={styles.message}>
            {message}
          </Text>
          <View style={styles.actions}>
            <CardAction icon="ico-copy" label={i18n.s('common:copy')} onPress={() => this.copy(message)} />
            <CardAction icon="ico-share" label={i18n.s('common:share')} onPress={() => this.share(message)} />
          </View>
        </View>
      </SetupStep>
    );
  }
}

/**
 * Hiding the overflow clips the stripes and the buttons to the card's rounded corners. Each action
 * has flex 1, so the two share the width equally whatever the length of their labels.
 */
const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: scale(16), borderColor: Colors.LIGHTERGRAY, overflow: 'hidden' },
  stripes: { width: '100%', height: scale(8) },
  message: { paddingVertical: scale(28), paddingHorizontal: scale(18), backgroundColor: Colors.LIGHTBLUE },
  // The background shows through the gaps as dividers.
  actions: { flexDirection: 'row', gap: 1, paddingTop: 1, backgroundColor: Colors.LIGHTERGRAY },
  action: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
    minHeight: scale(52),
    backgroundColor: Colors.WHITE,
  },
});
