/*
 * Finds or prepares one chat and shows it under a header. init runs find, which goes by the chat's
 * id if the route has one and by the participants otherwise. The result lands in channel, or else
 * in hasFailed and isGone, and template picks the chat, an error or the loading state from these.
 * For a chat found by its people, a watcher puts the id into the address once the chat exists on
 * the server.
 */
import { ChannelAttachmentType, ChannelType, ChannelUserRole } from 'contract';
import { observable, observableRef, runInAction, when } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { Chat, ChatLoading, NotAvailable } from '~/components/chat';
import { Colors, ErrorState, OverlayHeader } from '~/components/ui';
import { type Channel, ChannelAttachment, ChannelModelState } from '~/stores/channels';
import { ActivityLine } from './ActivityLine';
import { isInView } from '~/components/base/isInView';
import { TeamOffline } from './TeamOffline';

const { GroupBDSupport, None } = ChannelType;
const { LOADED, NEW } = ChannelModelState;

/**
 * Maps the route's reference_type to a kind of attachment. Other values give undefined, and no
 * card is attached.
 */
const CARDS: Record<string, ChannelAttachmentType | undefined> = {
  meet: ChannelAttachmentType.Meet,
  group: ChannelAttachmentType.Group,
};

/**
 * channel_id wins when both are given. user_ids is a list separated by commas.
 */
interface RouteData {
  channel_id?: string;
  user_ids?: string;
  reference_type?: string;
  reference_id?: number;
}

/**
 * A direct or support chat on its own page. It opens by the chat's id, or by its participants,
 * who may never have talked to each other.
 */
export default class ChatOverlay extends BaseOverlay<RouteData> {
  @observableRef accessor channel: Channel | null = null;
  @observable accessor hasFailed = false;
  /** The chat was deleted, or has never been this user's. */
  @observable accessor isGone = false;

  /** The participants, including the user. */
  private get userIds(): number[] {
    // Empty and non-numeric parts become 0 or NaN and are dropped: "4,,x,9" gives 4 and 9.
    return String(this.route.data.user_ids ?? '')
      .split(',')
      .map(Number)
      .filter(Boolean);
  }

  private stopWaiting?: () => void;

  override async init(): Promise<void> {
    await this.find();
  }

  override async destroy(): Promise<void> {
    this.stopWaiting?.();
  }

  /**
   * Also serves as the retry of the error state, so it clears the old failure first.
   */
  private readonly find = async (): Promise<void> => {
    this.hasFailed = false;
    const channel = this.route.data.channel_id
      ? await this.byId(this.route.data.channel_id)
      : await this.byParticipants(this.userIds);
    if (!channel) return runInAction(() => void (this.hasFailed = true));
    // Done before the channel is set, so that the draft already has its card when Chat first
    // renders.
    this.attachReferences(channel);
    this.channel = channel;
  };

  private async byId(id: string): Promise<Channel | null> {
    const { channels } = this.stores.states;
    // A function, because the answer is needed again after loading. A new chat that exists only on
    // this device counts as held too.
    const isHeld = () => [LOADED, NEW].some((state) => state === channels.find(id)?.state);
    if (!isHeld()) {
      const { status } = await this.stores.services.channels.loadChannelById(id);
      // A 403 or 404 leads to NotAvailable, other failures to an error with a retry. find sets
      // hasFailed in both cases, so template has to check isGone first.
      this.isGone = status === 403 || status === 404;
    }
    return isHeld() ? channels.find(id)! : null;
  }

  private async byParticipants(userIds: readonly number[]): Promise<Channel | null> {
    if (!userIds.length) return null;
    const { services, states } = this.stores;
    // Direct chats are looked up by the other people's ids in ascending order: user 9 with ids 9,
    // 12 and 4 looks for "4,12". Without the compare function 12 would sort before 4, as text
    // does.
    const others = userIds.filter((id) => id !== states.user.userId).sort((a, b) => a - b);
    let channel = states.channels.findChannelByReference(None, others.join());
    if (!channel) {
      const { model, status } = await services.channels.getChannelByParticipants(userIds);
      // After any other failure these people may well have a history, which a new chat would hide.
      if (!model && status !== 404) return null;
      channel = model ?? services.channels.generateTempChannel(userIds);
    }
    // Until the first message creates the chat, the address names the people, so that a reload finds them again.
    this.stopWaiting = when(
      () => channel.state !== NEW,
      () => this.addressById(channel),
    );
    return channel;
  }

  /** Push notifications and the deletion of a chat find this page by the chat's id in its URI. */
  private addressById({ id }: Channel): void {
    // The rest of the route stays as it is. With channel_id in the data, a later find takes the
    // path by id.
    this.stores.services.navigation.updateRoute(this, {
      ...this.route,
      uri: `/overlays/chats/${id}`,
      data: { ...this.route.data, channel_id: id },
    });
  }

  /** A meet or club that the first message is about. */
  attachReferences(channel: Channel): void {
    // Puts the card into the chat's draft, so it goes out with the user's message and nothing is
    // sent here.
    const { reference_type, reference_id } = this.route.data;
    const type_id = reference_type !== undefined && CARDS[reference_type];
    if (!type_id) return;
    const draft = this.stores.services.channels.messaging.generateDraftMessage(channel);
    const card = { type_id, reference: String(reference_id) };
    draft.attachments = [new ChannelAttachment(this.stores.states, card)];
  }

  readonly onShowChatSettings = () =>
    this.stores.services.navigation.post(`/overlays/chats/settings/${this.channel!.id}`);

  readonly onSeeClub = () =>
    this.stores.services.navigation.post(`/overlays/clubs/${this.channel!.referenceId}`);

  /**
   * A chat not yet loaded from the server has no buttons. In a direct chat everyone gets the
   * settings; in a support chat admins get them, and the others get a link to the club.
   */
  private get buttons() {
    const { channel } = this;
    if (channel?.state !== LOADED) return [];
    const isAdmin = channel.user?.role === ChannelUserRole.Admin;
    return [
      (channel.type === None || isAdmin) && {
        icon: 'ico-info' as const,
        label: i18n.s('channels:chat_settings'),
        action: this.onShowChatSettings,
      },
      channel.type === GroupBDSupport &&
        !isAdmin && { text: i18n.s('groups:see_club'), action: this.onSeeClub },
    ];
  }

  /** People who are still being loaded have no name yet. */
  private get title(): string {
    // A named chat or a support chat uses its own title. An unnamed direct chat lists the others'
    // names, and before the channel is there they come from the route's ids, so the header can
    // fill in during loading.
    const { channel } = this;
    const { players, user } = this.stores.states;
    if (channel && (channel.name || channel.type !== None)) return channel.title;
    const people = channel?.players ?? players.getByUserIds(this.userIds);
    const others = people.filter(({ hasName, userId }) => hasName && userId !== user.userId);
    return others.map(({ name }) => name).join(', ');
  }

  override template() {
    // Chat is keyed by the channel's id, so another id mounts a fresh one.
    const { channel } = this;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={this.title}
          onTitlePress={channel?.type === GroupBDSupport ? this.onSeeClub : undefined}
          showBackButton
          onBack={this.close}
          buttons={this.buttons}
          renderBottom={channel ? () => <ActivityLine channel={channel} /> : undefined}
        />
        {channel && <TeamOffline channel={channel} />}
        {channel ? (
          <Chat key={channel.id} channelId={channel.id} isShown={isInView(this)} />
        ) : this.isGone ? (
          <NotAvailable />
        ) : this.hasFailed ? (
          <ErrorState onRetry={this.find} />
        ) : (
          <ChatLoading />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
