/*
 * Renders the invitation page and guards the ways out of it. The route's context and id are turned
 * into a target, and an `Invitation` built on it holds the picks and lists that the header, the
 * recipients field and the panes share. Typing a name swaps the tabs for the search results.
 * "Send" submits the picks and closes the page if all went well, while "Back" may first ask
 * whether to discard them.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { AsyncAction, BusyArea } from '~/components/forms';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Recipients } from '~/components/players/Recipients';
import { PageTabs, TabPanes, TabStrip } from '~/components/tabs';
import { Colors, Notice, OverlayHeader } from '~/components/ui';
import { Invitation } from './Invitation';
import { InvitePane } from './panes/InvitePane';
import { PeoplePane } from './panes/PeoplePane';
import { createTarget, type InviteTab } from './targets';

/**
 * The `Record` type makes a tab without a title a compile error.
 */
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

/** Invites or adds players to a club, chat, meet, competition or team. The route's callback runs once they are. */
export default class InviteFriendsOverlay extends BaseOverlay<RouteData> {
  /**
   * Can be undefined, in which case there is no invitation either and `template` shows the
   * unavailable page.
   */
  private readonly target = createTarget(
    this.route.data.context,
    this.route.data.contextId,
    this.route.data.teamId,
  );
  private readonly invitation = this.target && new Invitation(this.target);

  private readonly tabs = new PageTabs<InviteTab>(this, {
    // A function, so the keys are read afresh and the favorites tab can follow the user's
    // favorites.
    keys: () => this.invitation?.tabs ?? [],
    title: (key) => i18n.s(TAB_TITLES[key]),
  });

  override async init() {
    this.tabs.visit();
    // Without a reference the page shows as unavailable, so there is nothing to load.
    if (this.target?.reference) await this.invitation?.load();
  }

  private readonly send = new AsyncAction(async () => {
    const isDone = await this.invitation?.submit();
    // After a failure the page stays open with the remaining picks. The user may also have gone
    // back while the request was running; the page is then no longer among the open overlays and
    // must neither close again nor run the callback.
    if (!isDone || !this.stores.states.navigation.openOverlays.includes(this)) return;
    await this.close();
    // Runs after closing, so the callback finds this page already gone.
    this.route.callback?.();
  });

  private readonly leave = () => {
    // The target gets the current picks because leaving can matter to it: in the meet editor,
    // draft invitations that were deselected are dropped even without submitting.
    this.invitation?.target.leave(this.invitation.picks);
    void this.close();
  };

  /** The "Invite" beside a name only picks somebody, which is easily taken for the invitation. */
  private readonly onBack = () => {
    // Asks only if somebody or something was added. While sending is under way the picks are
    // already on their way, so a question about discarding them would mislead.
    if (!this.invitation?.hasNewPicks || this.send.isBusy) return this.leave();
    this.stores.services.app.ui.confirm({
      title: i18n.s(
        this.invitation.target.isAdding
          ? 'UpsertScheduleParticipantsOverlay:discard_warning'
          : 'InviteFriendsOverlay:discard_warning',
      ),
      no: i18n.s('UpsertScheduleParticipantsOverlay:select_again'),
      yes: i18n.s('common:discard'),
      onConfirm: this.leave,
    });
  };

  override template() {
    const { invitation, tabs } = this;
    // Closes directly, without `onBack`, since there are no picks to lose.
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
              action: this.send.run,
              isBusy: this.send.isBusy,
            },
          ]}
        />
        <BusyArea isBusy={this.send.isBusy} style={styles.content}>
          {target.clubLink && <Notice text={i18n.s('groups:auto_invited.past')} />}
          <Recipients
            recipients={[...picked].map(([key, pick]) => ({
              key,
              name: 'tag' in pick ? pick.tag : pick.name,
              // Deletes from the map itself instead of toggling, which leaves the typed keyword in
              // place.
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
        </BusyArea>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { flex: 1 },
  tabs: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
});
