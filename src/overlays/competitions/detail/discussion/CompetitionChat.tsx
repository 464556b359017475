import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseComponent } from '~/components/base';
import { Chat, ChatContext, ChatLoading, NotAvailable } from '~/components/chat';
import { ArchivedChat } from '~/components/chat/ArchivedChat';
import { LoaderPane } from '~/components/loading';
import type { CompetitionPaneProps } from '../CompetitionPage';
import { type ChatKey, CHATS } from './chats';

type Props = CompetitionPaneProps & { context: ChatKey };

export class CompetitionChat extends BaseComponent<Props> {
  private readonly channel = new Loader({
    load: () => CHATS[this.props.context].load(this.props.competition),
    cached: () => {
      const { competition, context } = this.props;
      if (context === 'team_chat') return competition.teamChannel;
      return this.stores.states.channels.findChannelByReference(CHATS[context].type, competition.id);
    },
  });

  private get lacksTeam(): boolean {
    return this.props.context === 'team_chat' && !this.props.competition.userTeam;
  }

  override async init(): Promise<void> {
    if (!this.channel.value && !this.lacksTeam && !this.props.competition.isArchived)
      await this.channel.load();
  }

  override template({ page, competition, context }: Props) {
    const { archivedPicture, archivedNote } = CHATS[context];
    if (competition.isArchived)
      return <ArchivedChat picture={archivedPicture()} title={i18n.s(archivedNote)} />;
    if (this.lacksTeam) return <NotAvailable />;
    return (
      <LoaderPane loader={this.channel} skeleton={<ChatLoading />} unavailable={<NotAvailable />}>
        {({ id }) => (
          <Chat
            key={id}
            channelId={id}
            context={ChatContext.CompetitionDetail}
            isShown={page.tabs.isOnShow('discussion')}
          />
        )}
      </LoaderPane>
    );
  }
}
