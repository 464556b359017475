import { observable, reaction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { Chat, ChatContext, ChatLoading } from '~/components/chat';
import { ErrorState, Images } from '~/components/ui';
import { ChannelModelState } from '~/stores/channels';
import type { Meet } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { ArchivedChat } from '~/components/chat/ArchivedChat';
import { isOutsideChat } from './isOutsideChat';
import { MeetChatNotMember } from './MeetChatNotMember';
import { PastBanner, RequestedBanner, WaitlistBanner } from './ChatBanners';

interface Props {
  page: MeetPage;
  meet: Meet;
}

/** The meet's chat for participants, and a prompt to join for everybody else. */
export class MeetChat extends BaseComponent<Props> {
  @observable accessor hasFailed = false;
  private stop?: () => void;

  private get meetChannel() {
    const channel = this.props.meet.chatChannel;
    return channel?.state === ChannelModelState.DELETED ? null : channel;
  }

  /**
   * The server grants chat access when it accepts an RSVP. So the chat is looked up after that response, and
   * again whenever the meet changes.
   */
  private get wanted(): string | null {
    const { meet } = this.props;
    const own = meet.userParticipant;
    if (this.meetChannel || isOutsideChat(meet) || meet.isArchived || typeof own?.id !== 'number')
      return null;
    return `${own.status} ${own.updatedAt} ${meet.hash}`;
  }

  override async init(): Promise<void> {
    this.stop = reaction(
      () => this.wanted,
      (wanted) => void (wanted !== null && this.loadChannel()),
      { fireImmediately: true },
    );
  }

  override async destroy(): Promise<void> {
    this.stop?.();
  }

  private readonly loadChannel = async (): Promise<void> => {
    this.hasFailed = false;
    const { id } = this.props.meet;
    await this.stores.services.channels.loadChannelByMeetIds([id], false);
    // The RSVP that grants access may still be in flight; its response triggers another attempt.
    const isEarly = this.stores.states.meets.responses.isChanging(id);
    this.hasFailed = !this.meetChannel && !isEarly;
  };

  override template({ page, meet }: Props) {
    if (isOutsideChat(meet)) return <MeetChatNotMember page={page} meet={meet} />;
    if (meet.isArchived)
      return (
        <ArchivedChat
          picture={Images.archiveMeetChat()}
          title={i18n.s('MeetDetailOverlay:meet_chat_archived_title')}
          text={
            i18n.s('MeetDetailOverlay:meet_chat_archived_description') +
            (meet.userParticipant?.isHost
              ? ''
              : i18n.s('MeetDetailOverlay:meet_chat_archived_description_non_host'))
          }
        />
      );
    const { meetChannel } = this;
    if (!meetChannel) return this.hasFailed ? <ErrorState onRetry={this.loadChannel} /> : <ChatLoading />;
    return (
      <View style={styles.page}>
        <WaitlistBanner meet={meet} />
        <RequestedBanner meet={meet} />
        <PastBanner meet={meet} onSeeKudos={() => page.tabs.select('kudos')} />
        <Chat
          key={meetChannel.id}
          channelId={meetChannel.id}
          context={ChatContext.MeetDetail}
          isShown={page.tabs.isOnShow('chat')}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
