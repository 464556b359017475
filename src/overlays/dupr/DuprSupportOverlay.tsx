/*
 * Shows the DUPR card of one player with the help that fits: a resync for a linked account, a
 * manual sync by ID for an unlinked one, and feedback for anybody. What is offered depends on two
 * questions, whether the page is about the signed-in user and whether that user may sync. Actions
 * that change or report an account go through `perform`, which handles the loader and the message.
 */
import { FeedbackCategory, FULL_SCOPE, UserPermissions } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { BaseOverlay } from '~/components/base';
import { LinkButton, OverlayLargeHeader, Text } from '~/components/ui';
import { ActionCard } from '~/components/ui/layout/ActionCard';
import { DUPRCard } from './DUPRCard';
import { linkedRating } from './linkedRating';

/** Help with a DUPR account: the user's own, or for staff anybody's. */
export default class DuprSupportOverlay extends BaseOverlay<{ userId?: string }> {
  /**
   * The route carries text: "42" becomes 42, while a missing or non-numeric value gives NaN and
   * falls back to the signed-in user. So does "0".
   */
  private readonly userId = Number(this.route.data.userId) || this.stores.states.user.userId!;

  private get isOwn(): boolean {
    return this.userId === this.stores.states.user.userId;
  }

  /**
   * Concerns the signed-in user, not the player shown.
   */
  private get hasSyncPermission(): boolean {
    return this.stores.states.user.permissions.includes(UserPermissions.DUPRSync);
  }

  private get ui() {
    return this.stores.services.app.ui;
  }

  /** A player cached from a list has no sport profiles. */
  override async init() {
    await this.stores.services.players.getPlayersByUserId(this.userId, FULL_SCOPE);
  }

  private readonly onSendFeedback = () =>
    this.stores.services.navigation.post('/overlays/help/send-feedback/other');

  /**
   * The options are put together at each tap, so they follow the current link. Disconnecting needs
   * both a linked account and the sync permission; even the owner of the account does not see it
   * without that permission.
   */
  private readonly onMore = () => {
    const disconnect = {
      key: 'disconnect',
      text: i18n.s('dupr:disconnect'),
      textColor: Colors.RED,
      action: this.onDisconnect,
    };
    this.ui.showActionSheet({
      title: i18n.s('dupr:support'),
      options: [
        { key: 'send_feedback', text: i18n.s('common:send_feedback'), action: this.onSendFeedback },
        ...(linkedRating(this.userId) && this.hasSyncPermission ? [disconnect] : []),
      ],
    });
  };

  private readonly onManualSync = () =>
    this.ui.ask({
      title: i18n.s('dupr:input_duprId'),
      yes: i18n.s(this.hasSyncPermission ? 'common:sync' : 'common:send'),
      // An empty answer sends nothing.
      onAnswer: (duprId) => duprId && this.sendId(duprId),
    });

  /** Staff connects the account; everybody else asks staff to do so. */
  private sendId(duprId: string): Promise<boolean> {
    const { dupr, feedback } = this.stores.services;
    if (this.hasSyncPermission)
      return this.perform(
        dupr.syncRatings(this.userId, duprId, { silent: true }),
        'dupr:synced',
        'dupr:failed',
      );
    // The request is ordinary feedback whose text carries the ID, so the account is not linked
    // when it succeeds.
    const request = feedback.sendUserFeedback(FeedbackCategory.Other, `SYNC DUPR ID: ${duprId}`);
    return this.perform(request, 'common:zumaro_notified');
  }

  /**
   * Leaves the ID out, unlike `sendId`: this is offered only when an account is linked already.
   */
  private readonly onResync = () =>
    this.perform(
      this.stores.services.dupr.syncRatings(this.userId, undefined, { silent: true }),
      'dupr:synced',
    );

  private readonly onDisconnect = () =>
    this.ui.confirm({
      body: i18n.s('dupr:disconnect.confirm'),
      no: i18n.s('common:dismiss'),
      onConfirm: () => this.disconnect(),
    });

  private async disconnect(): Promise<void> {
    // No success text is passed, so the closing page is the only sign of success. After a failure
    // the page stays open beneath the error.
    if (await this.perform(this.stores.services.dupr.disconnect(this.userId, { silent: true })))
      await this.close();
  }

  /** Blocks the page until the response arrives, then shows the result. */
  private async perform(request: Promise<APIResponse>, success?: string, failure = 'common:error_occurs') {
    this.ui.toggleLoader(true);
    const { isSuccess } = await request;
    // The loader goes before the message is shown.
    this.ui.toggleLoader(false);
    if (!isSuccess) this.ui.indicateError(i18n.s(failure));
    else if (success) this.ui.indicate(i18n.s(success));
    return isSuccess;
  }

  /** Only staff can do something about the account of somebody else. */
  private renderHelp(isConnected: boolean) {
    const { hasSyncPermission } = this;
    if (!this.isOwn && !hasSyncPermission) return null;
    if (isConnected)
      return (
        <ActionCard
          title={i18n.s('dupr:support.rating.title')}
          description={i18n.s('dupr:support.rating.body')}
          action={i18n.s('dupr:support.rating.resync')}
          onPress={this.onResync}
        />
      );
    // The permission also changes the wording: staff reads about syncing, the owner about sending
    // in the ID.
    return (
      <ActionCard
        title={i18n.s('dupr:manual_sync')}
        description={i18n.s(hasSyncPermission ? 'dupr:manual_sync.body.admin' : 'dupr:manual_sync.body')}
        action={i18n.s(hasSyncPermission ? 'common:sync' : 'dupr:manual_sync.send_dupr_id')}
        onPress={this.onManualSync}
      />
    );
  }

  override template() {
    const rating = linkedRating(this.userId);
    // `updatedAt` is in seconds and the time helper is given milliseconds: 1700000000 becomes
    // 1700000000000. Without a time the line is left out.
    const relativeTime = rating?.updatedAt ? getMoment(rating.updatedAt * 1000).fromNow() : null;
    const player = this.stores.states.players.getByUserId(this.userId);
    // For somebody else the card appears only with a rating, because its unlinked form would offer
    // to connect the viewer's own account.
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('dupr:support')}
          subtitle={player?.hasName ? player.name : undefined}
          showBackButton
          borderLess
          buttons={[{ icon: 'ico-more', label: i18n.s('common:more'), action: this.onMore }]}
          onClose={this.close}
          style={styles.header}
        />
        <ScrollView contentContainerStyle={styles.sections}>
          {(rating || this.isOwn) && <DUPRCard userId={this.userId} />}
          {this.renderHelp(rating !== null)}
          <View style={styles.feedback}>
            <Text size={14} align="center">
              {i18n.s('dupr:feedback.warning')}
            </Text>
            <LinkButton
              size={14}
              label={i18n.s('common:send_feedback')}
              style={styles.link}
              onPress={this.onSendFeedback}
            />
            {relativeTime && (
              <Text type="note" align="center">
                {i18n.s('common:last_updated_at', { relative_time: relativeTime })}
              </Text>
            )}
          </View>
        </ScrollView>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  header: { backgroundColor: Colors.LIGHTBLUE },
  sections: { gap: verticalScale(12), padding: scale(12) },
  feedback: { paddingVertical: verticalScale(8), paddingHorizontal: scale(24) },
  link: { alignSelf: 'center' },
});
