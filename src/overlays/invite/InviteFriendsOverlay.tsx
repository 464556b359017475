import { Keyboard, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Recipients } from '~/components/players/Recipients';
import { PageTabs, TabPanes, TabStrip } from '~/components/tabs';
import { Colors, Notice, OverlayHeader } from '~/components/ui';
import { Invitation } from './Invitation';
import { InvitePane } from './panes/InvitePane';
import { PeoplePane } from './panes/PeoplePane';
import { createTarget, type InviteTab } from './targets';

const TAB_TITLES: Record<InviteTab, string> = {
  favorites: 'common:favorites',
  free_agent: 'meets:free_agents',
  spectators: 'meets:spectators',
  suggested: 'common:community',
  recent_activity: 'CreateChatOverlay:recent_activity',
  club_tags: 'InviteFriendsOverlay:club_tags',
};

interface RouteData {
  context: string;
  contextId: string;
  /** For "competition-team", if it is not the user's own team. */
  teamId?: string;
}

/** Invites or adds players to a club, chat, meet, competition or team. The route's callback runs on Send or Add. */
export default class InviteFriendsOverlay extends BaseOverlay<RouteData> {
  private readonly target = createTarget(
    this.route.data.context,
    this.route.data.contextId,
    this.route.data.teamId,
  );
  private readonly invitation = this.target && new Invitation(this.target);
  private isSubmitted = false;

  private readonly tabs = new PageTabs<InviteTab>(this, {
    keys: () => this.invitation?.tabs ?? [],
    title: (key) => i18n.s(TAB_TITLES[key]),
  });

  override async init() {
    this.tabs.visit();
    if (this.target?.reference) await this.invitation?.load();
  }

  /** Closes at once; the result is reported when the responses are in. */
  private readonly onDone = async () => {
    if (this.isSubmitted) return;
    this.isSubmitted = true;
    Keyboard.dismiss();
    void this.invitation?.submit();
    await this.close();
    this.route.callback?.();
  };

  private readonly onBack = () => {
    this.invitation?.target.leave(this.invitation.picks);
    void this.close();
  };

  override template() {
    const { invitation, tabs } = this;
    if (!invitation?.target.reference) return <UnavailablePageSharedComponent onBack={this.close} />;
    const { target, picked, keyword } = invitation;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('InviteFriendsOverlay:invite')}
          subtitle={
            target.scope ? this.storage.communities.getById(target.scope.communityId)?.name : undefined
          }
          showBackButton
          onBack={this.onBack}
          buttons={[
            invitation.canSubmit && {
              text: i18n.s(target.isAdding ? 'InviteFriendsOverlay:add' : 'InviteFriendsOverlay:send'),
              action: this.onDone,
            },
          ]}
        />
        {target.clubLink && <Notice text={i18n.s('groups:auto_invited.past')} />}
        <Recipients
          recipients={[...picked].map(([key, pick]) => ({
            key,
            name: 'tag' in pick ? pick.tag : pick.name,
            onRemove: () => picked.delete(key),
          }))}
          keyword={keyword}
          placeholder={i18n.s('InviteFriendsOverlay:enter_name')}
          onType={invitation.search}
        />
        {keyword.trim() ? (
          <PeoplePane invitation={invitation} />
        ) : (
          tabs.keys.length > 0 && (
            <>
              <View style={styles.tabs}>
                <TabStrip tabs={tabs} />
              </View>
              <TabPanes tabs={tabs}>{(tab) => <InvitePane tab={tab} invitation={invitation} />}</TabPanes>
            </>
          )
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
