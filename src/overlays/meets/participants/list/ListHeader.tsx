/*
 * Stacks what belongs above the participant sections: a frozen cancellation notice, a no-show tip,
 * the invite, chat or share buttons, and a payment tip. Each part has its own condition, worked
 * out from the tab, its meet and the current time. Only the no-show tip has state, which it keeps
 * in local storage so that closing it lasts.
 */
import { hasFee } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { isCancellationFrozen, noShowPhase } from '~/components/participants';
import { Button, IconButton, Notice } from '~/components/ui';
import type { ParticipantsTab } from '../ParticipantsTab';
import { PaymentCollectorTipBanner } from './PaymentCollectorTipBanner';

/** The notices and buttons above the sections. */
export const ListHeader = observer(({ tab }: { tab: ParticipantsTab }) => {
  const { meet, now, actions } = tab;
  // May be missing for a viewer who hasn't joined. The payment tip therefore checks it before
  // comparing it with the collector, or two missing values would count as a match.
  const own = meet.userParticipant;
  // Hosts and confirmed players get different texts. The player's text gives the threshold in
  // hours, so 86400 seconds reads as 24.
  const isFrozen = (tab.isHost || own?.isConfirm) && !tab.isCancelled && isCancellationFrozen(meet, now);
  const canInvite = meet.allowShare && !tab.isPastCancelled;
  // Chat takes the place of the share button. Sharing therefore appears only when inviting is
  // allowed, because the row isn't drawn when both flags are false.
  const canChat = !tab.isHost && actions.canChatHosts;
  const button = { type: 'blue-stroke', size: 'sm', style: styles.button } as const;
  return (
    <>
      {isFrozen && (
        <Notice
          text={
            tab.isHost
              ? i18n.s('MeetDetailParticipantsComponent:cancellation_frozen_host')
              : i18n.s('MeetDetailFooterComponent:cancellation_freeze_alert_description', {
                  hours: meet.cancellationThreshold / 3600,
                })
          }
        />
      )}
      {tab.isHost && noShowPhase(meet, now) && <NoShowNotice />}
      {(canInvite || canChat) && (
        <View style={styles.buttons}>
          {canInvite && (
            <Button
              {...button}
              iconLeft="ico-people"
              label={i18n.s('common:inviteFriendBtn')}
              onPress={tab.onInviteFriend}
            />
          )}
          {canChat ? (
            <Button
              {...button}
              iconLeft="ico-chat"
              label={i18n.s('MeetDetailParticipantsComponent:message_hosts')}
              onPress={actions.onChatHosts}
            />
          ) : (
            <Button
              {...button}
              iconLeft="ico-share"
              label={i18n.s('common:share')}
              onPress={tab.onShowShare}
            />
          )}
        </View>
      )}
      {hasFee(meet.feeType) && own && own === meet.userPaymentCollector && !tab.isCancelled && (
        <PaymentCollectorTipBanner />
      )}
    </>
  );
});

/** Tells hosts how to mark a no-show, until they close it once. */
function NoShowNotice() {
  const key = LocalsStorageKeys.NoShowBannerMeetOverlay;
  // Read once, when the notice mounts. Anything but the stored string 'false', including no value
  // at all, leaves it visible.
  const [isVisible, setVisible] = useState(() => Storage.locals.peek(key) !== 'false');
  const onCloseNoShow = () => {
    // The store drops a boolean false.
    Storage.locals.put(key, 'false');
    // Storing the value doesn't redraw this component, so the state is what hides the notice right
    // away.
    setVisible(false);
  };
  if (!isVisible) return null;
  return (
    <Notice text={i18n.s('MeetDetailParticipantsComponent:no_show_tip')}>
      <IconButton icon="ico-close" size={14} label={i18n.s('common:dismiss')} onPress={onCloseNoShow} />
    </Notice>
  );
}

const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(10),
  },
  button: { flexGrow: 1, paddingHorizontal: scale(8) },
});
