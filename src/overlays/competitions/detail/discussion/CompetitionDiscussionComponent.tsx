import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { SharedRoundTabComponent } from '~/components/meets/SharedRoundTabComponent';
import { Colors, scale } from '~/components/ui';
import type { CompetitionPaneProps } from '../CompetitionPage';
import type { Subtab } from '../page/tabs';
import { CHATS, chatsOf } from './chats';
import { CompetitionChat } from './CompetitionChat';
import { CompetitionForumComponent } from './CompetitionForumComponent';

/** The forum, and the chats that the user belongs to. */
export class CompetitionDiscussionComponent extends BaseComponent<CompetitionPaneProps> {
  @observable private accessor active: Subtab<'discussion'> = 'forum';
  private unsubscribe?: () => void;

  override async init(): Promise<void> {
    this.unsubscribe = this.props.page.onSubtab('discussion', this.select);
  }

  override async destroy(): Promise<void> {
    this.unsubscribe?.();
  }

  private readonly select = (key: string): void => {
    this.active = key as Subtab<'discussion'>;
  };

  override template({ page, competition }: CompetitionPaneProps) {
    const { active } = this;
    const tabs = [
      { key: 'forum', title: i18n.s('common:forum') },
      ...chatsOf(competition).map((key) => ({ key, title: i18n.s(CHATS[key].title) })),
    ];
    return (
      <View style={styles.pane}>
        <SharedRoundTabComponent
          isBlue
          tabs={tabs}
          tabActive={active}
          onChangeTab={this.select}
          style={styles.tabs}
        />
        {active === 'forum' ? (
          <CompetitionForumComponent page={page} competition={competition} />
        ) : (
          // Joining or changing teams gives access to other chats, so the view loads again.
          <CompetitionChat
            key={`${active} ${competition.userTeam?.id} ${CHATS[active].isOffered(competition)}`}
            page={page}
            competition={competition}
            context={active}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  tabs: { paddingHorizontal: scale(12) },
});
