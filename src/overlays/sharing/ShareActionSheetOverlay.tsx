/*
 * Offers the ways to share one club, meet or competition: a message to copy, a QR code,
 * invitations, a chat and the platform's own options. The route's kind and id lead to a share
 * target, which supplies the link, the message and the permissions that decide on the rows. When a
 * link with access arrives, the message and later actions use it, because getters derive them
 * afresh. Without a target, a note of unavailability replaces the message and the rows.
 */
import { observable } from 'mobx';
import { StyleSheet } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { MenuRow, Text } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { copyText } from '~/platform/clipboard';
import { shareText } from '~/platform/share';
import { NavigationPushTypes } from '~/stores/navigation';
import { findShareTarget } from '~/components/sharing/shareTarget';
import { ShareMessage } from './ShareMessage';

/**
 * Maps the kind to its part of the invitation path. A kind whose target allows inviting needs an
 * entry, or the path would contain "undefined".
 */
const INVITE_PAGES: Record<string, string> = {
  group: 'groups',
  meet: 'meets',
  competition: 'competitions',
};

/** In percent of the screen's height. */
const SHORTEST = 54;
/**
 * Added for each row beyond two, the number that a found target has at least. Five rows give 54 +
 * 3 * 7 = 75 percent; without a target there are none, which gives 54 - 2 * 7 = 40.
 */
const ROW = 7;

interface RouteData {
  context: string;
  id: string;
}

/** The share sheet of a club, a meet or a competition. */
export default class ShareActionSheetOverlay extends BaseBottomSheet<RouteData> {
  /** A link with an access token. The plain link is used until it has loaded. */
  @observable accessor accessUri: string | null = null;

  private get kind(): string {
    return this.route.data.context;
  }

  /**
   * Looked up at each read and not kept. It may be missing, so whatever reads it needs a fallback.
   */
  private get reference() {
    return findShareTarget(this.kind, this.route.data.id);
  }

  private get link(): string {
    return this.accessUri ?? this.reference?.uri ?? '';
  }

  /**
   * Built around the current link, so the text on screen, the copied one and the shared one change
   * together once the access link has loaded.
   */
  private get message(): string {
    return this.reference?.message(this.link) ?? '';
  }

  /**
   * The plain link stays in use if there is no target, if the target offers no access link, or if
   * the response has no model.
   */
  override async init(): Promise<void> {
    const response = await this.reference?.askForAccess?.();
    if (response?.model) this.accessUri = response.model;
  }

  private readonly onCopy = async () => {
    await copyText(this.message);
    this.stores.services.app.ui.indicate(i18n.s('ShareActionSheetOverlay:share_message.copied'));
    await this.close();
  };

  /**
   * Pushed as a replacement, so this handler does not close the sheet itself.
   */
  private readonly onPromote = () =>
    void this.stores.services.navigation.post(
      `/overlays/promote-meet/${this.route.data.id}`,
      null,
      undefined,
      NavigationPushTypes.REPLACE,
    );

  /**
   * The link is passed as it is at the press, so an access link that loads afterwards does not
   * reach the opened code. No caption is given, which makes that overlay show the shortened link.
   */
  private readonly onShowQRCode = () => {
    const { name = '', imageUrl } = this.reference ?? {};
    // An empty image URL also falls back to the logo from the assets, since || is used and not ??.
    const logo_uri = imageUrl || `${this.stores.states.app.assetsRoot}/img/brand/logo-square.png`;
    void this.close();
    void this.stores.services.navigation.post('/overlays/qrcode-overlay', {
      uri: this.link,
      title: name,
      logo_uri,
    });
  };

  /**
   * Unlike promoting and sharing in a chat, this is a plain push: it neither replaces nor closes
   * the sheet.
   */
  private readonly onInvite = () =>
    void this.stores.services.navigation.post(
      `/overlays/invite-friends/${INVITE_PAGES[this.kind]}/${this.route.data.id}`,
    );

  private readonly onShareInChat = () =>
    void this.stores.services.navigation.post(
      `/overlays/share-chat/${this.kind}/${this.route.data.id}`,
      null,
      undefined,
      NavigationPushTypes.REPLACE,
    );

  /**
   * The sharing is not awaited, so the sheet closes without waiting for the user's choice. The
   * outcome comes later: a copy is confirmed with a message, a failure is just logged and other
   * outcomes stay silent.
   */
  private readonly onShowOtherSharingOptions = () => {
    const title = this.reference?.name || 'Zumaro';
    shareText({ title, message: this.message }).then(
      (outcome) => {
        if (outcome === 'copied')
          this.stores.services.app.ui.indicate(i18n.s('ShareActionSheetOverlay:share_message.copied'));
      },
      (error) => Logger.warn('SHARE', error),
    );
    void this.close();
  };

  /**
   * A condition that fails leaves false or undefined in the array, and the final filter removes
   * both. The icon serves as the key when the rows are drawn, so no two rows may share one.
   */
  private get rows(): { icon: IconName; label: string; onPress: () => void }[] {
    if (!this.reference) return [];
    const { mayInvite, mayPromote } = this.reference;
    return [
      mayPromote && {
        icon: 'ico-speaker' as const,
        label: i18n.s('ShareActionSheetOverlay:promote_meet'),
        onPress: this.onPromote,
      },
      this.kind === 'group' && {
        icon: 'ico-qr' as const,
        label: i18n.s('ShareActionSheetOverlay:get_qr_link'),
        onPress: this.onShowQRCode,
      },
      mayInvite && {
        icon: 'ico-people' as const,
        label: i18n.s('ShareActionSheetOverlay:invite_zumaro'),
        onPress: this.onInvite,
      },
      {
        icon: 'ico-chat' as const,
        label: i18n.s('ShareActionSheetOverlay:share_chat'),
        onPress: this.onShareInChat,
      },
      {
        icon: 'ico-share' as const,
        label: i18n.s('ShareActionSheetOverlay:other_sharing_options'),
        onPress: this.onShowOtherSharingOptions,
      },
    ].filter((row) => row !== false && row !== undefined);
  }

  override template() {
    const { rows } = this;
    // A kind other than a group gets a neutral title once it is over, as looking for more players
    // would then be pointless.
    const titleOfActivity = this.reference?.isOver ? 'common:share' : 'common:get_more_players';
    const title = this.kind === 'group' ? 'ShareActionSheetOverlay:share_group' : titleOfActivity;
    return (
      <BottomSheetUI
        scrollable
        snapPoints={[`${SHORTEST + (rows.length - 2) * ROW}%`]}
        onClose={this.close}
        headerComponent={
          <Text type="section" role="heading" style={styles.title}>
            {i18n.s(title)}
          </Text>
        }
        contentContainerStyle={styles.sheet}
      >
        {this.message !== '' && <ShareMessage message={this.message} onCopy={() => void this.onCopy()} />}
        {!this.reference && (
          <Text type="body" align="center">
            {i18n.s('UnavailablePageSharedComponent:title')}
          </Text>
        )}
        {rows.map((row) => (
          <MenuRow key={row.icon} {...row} iconColor={Colors.BLUE} />
        ))}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  sheet: { backgroundColor: Colors.WHITE, paddingBottom: safeBottomSpace },
  title: {
    paddingTop: verticalScale(24),
    paddingBottom: verticalScale(12),
    paddingHorizontal: scale(16),
  },
});
