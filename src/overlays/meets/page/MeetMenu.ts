import {
  ChannelUserNotifications,
  FeedbackAttachmentType,
  hasFee,
  MeetParticipantStatus,
  MeetStatus,
  UserPermissions,
} from 'contract';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import type { ActionSheetOption } from '~/stores/app';
import type { Meet } from '~/stores/meets';
import { deleteMeet } from './deleteMeet';

const { Declined, Invited, Maybe } = MeetParticipantStatus;
const OUT_OF_CHAT: readonly MeetParticipantStatus[] = [Declined, Maybe, Invited];

/** The meet's options menu. It is rebuilt on each opening. */
export class MeetMenu extends BaseComponentModel {
  private readonly meet: Meet;
  private readonly closePage: () => unknown;

  constructor(meet: Meet, closePage: () => unknown) {
    super();
    this.meet = meet;
    this.closePage = closePage;
  }

  private get services() {
    return this.stores.services;
  }

  open(): void {
    const { chatChannel, feeType, name, userParticipant: own } = this.meet;
    const options = own?.isHost ? this.forHosts() : this.forOthers();
    if (hasFee(feeType) && (own?.isHost || own?.isPaymentCollector)) options.unshift(this.payments());
    if (chatChannel?.user && own && !OUT_OF_CHAT.includes(own.status)) options.push(this.notifications());
    this.services.app.ui.showActionSheet({ title: name, options });
  }

  private forHosts(): ActionSheetOption[] {
    const { id, isPast, status } = this.meet;
    const post = (page: string) => () => void this.services.navigation.post(`/overlays/${page}/${id}`);
    const isOver = isPast || status === MeetStatus.Cancelled;
    const copy: ActionSheetOption = {
      icon: 'ico-copy',
      text: i18n.s('MeetDetailOverlay:duplicate_meet'),
      action: post('duplicate-meet'),
    };
    if (isOver)
      return [
        copy,
        {
          icon: 'ico-trash',
          text: i18n.s('MeetDetailOverlay:delete_meet'),
          textColor: Colors.RED,
          action: () => deleteMeet(this.meet, this.closePage),
        },
      ];
    return [
      copy,
      { icon: 'ico-pen', text: i18n.s('MeetDetailOverlay:edit_meet'), action: post('update-meet') },
      {
        icon: 'ico-cancel',
        text: i18n.s('MeetDetailOverlay:cancel_meet'),
        textColor: Colors.RED,
        action: this.onOpenCancelMeetAlert,
      },
    ];
  }

  private forOthers(): ActionSheetOption[] {
    const { name, referenceCode: referenceId } = this.meet;
    const attachments = [{ type: FeedbackAttachmentType.Meet, referenceId, name }];
    const report: ActionSheetOption = {
      icon: 'ico-flag',
      text: i18n.s('meets:report_meet'),
      textColor: Colors.RED,
      action: () =>
        void this.services.navigation.post('/overlays/help/send-feedback/report_objectionable', {
          attachments,
        }),
    };
    if (!this.stores.states.user.permissions.includes(UserPermissions.AssumeAdmin)) return [report];
    const assume: ActionSheetOption = {
      icon: 'ico-admin',
      text: i18n.s('common:assume_admin'),
      textColor: Colors.BLUE,
      action: () => void this.underLoader(() => this.services.admin.assumeAdmin({ meetId: this.meet.id })),
    };
    return [assume, report];
  }

  private payments(): ActionSheetOption {
    return {
      icon: 'ico-receipt',
      text: i18n.s('PaymentsManagerOverlay:title'),
      action: () => void this.services.navigation.post(`/overlays/payments/manager/meet/${this.meet.id}`),
    };
  }

  private notifications(): ActionSheetOption {
    const isOn = this.meet.chatChannel?.user?.notifications === ChannelUserNotifications.All;
    return {
      icon: isOn ? 'ico-bell-slash' : 'ico-bell',
      text: i18n.s(isOn ? 'channels:turn_off_chat_notifications' : 'channels:turn_on_chat_notifications'),
      action: () => void this.onToggleChatNotifications(),
    };
  }

  private async onToggleChatNotifications(): Promise<void> {
    const { All, None } = ChannelUserNotifications;
    const channel = this.meet.chatChannel;
    if (!channel?.user) return;
    const wished = channel.user.notifications === All ? None : All;
    const response = await this.services.channels.user.updateChannelUserNotifications(channel.id, wished);
    // The service shows any error.
    if (response.isSuccess)
      this.services.app.ui.indicate(
        i18n.s(
          wished === All ? 'channels:chat_notifications_turned_on' : 'channels:chat_notifications_turned_off',
        ),
      );
  }

  private readonly onOpenCancelMeetAlert = (): void =>
    this.services.app.ui.confirm({
      body: i18n.s('MeetDetailOverlay:cancel_meet_popup_title'),
      yes: i18n.s('MeetDetailOverlay:cancel_meet'),
      no: i18n.s('common:maybe_not'),
      onConfirm: () => this.underLoader(() => this.services.meets.meet.cancelMeet(this.meet.id)),
    });

  private async underLoader(act: () => Promise<unknown>): Promise<void> {
    const { ui } = this.services.app;
    ui.toggleLoader(true);
    await act().finally(() => ui.toggleLoader(false));
  }
}
