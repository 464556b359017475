/*
 * Lists the clubs to which the user may invite, each with the player's status there or a button to
 * invite them. The clubs come from the store, while the statuses are fetched by init in one
 * request for all of them. At render time renderAction joins the two by club id. Pressing the
 * button closes the overlay and then sends the invitation.
 */
import { GroupType, type GroupUserStatus } from 'contract';
import { Observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { ClubRow } from '~/components/clubs/ClubRow';
import { AsyncAction } from '~/components/forms';
import { LoaderPane } from '~/components/loading';
import { StatusText } from '~/components/players/StatusText';
import {
  Button,
  Colors,
  EmptyState,
  FlashList,
  Images,
  OverlayHeader,
  scale,
  TransitionConfig,
  TransitionTypes,
} from '~/components/ui';
import type { Group } from '~/stores/groups';
import { CLUB_STATUSES } from '../statuses';

/** Invites one player to one of the clubs to which the user may invite. */
export default class InviteToClubOverlay extends BaseOverlay<{ contextId: string }> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);
  private readonly userId = Number(this.route.data.contextId);

  /**
   * The clubs are read when the load runs, not when the overlay is created. A club that enters the
   * store later has no entry here and so gets the button.
   */
  private readonly statuses = new Loader<{ groupId: number; status: GroupUserStatus }[]>({
    load: () =>
      this.stores.services.groups.getGroupUserStatus(
        this.clubs.map(({ id }) => id),
        this.userId,
      ),
  });

  /**
   * The invitation continues after the overlay has closed, and a message appears only if it
   * succeeds. The service takes a list of users, hence the array around the single id.
   */
  private readonly invite = new AsyncAction(async (club: Group) => {
    const { groups, app } = this.stores.services;
    void this.close();
    const { isSuccess } = await groups.groupUser.inviteUsers(club.id, [this.userId]);
    if (isSuccess) app.ui.indicate(i18n.s('common:invited'));
  });

  /**
   * Filters again on each read, so template keeps the result in a local for one render.
   */
  private get clubs(): Group[] {
    return this.stores.states.groups.groups.filter(
      (club) => club.type === GroupType.Standard && club.isUserGated,
    );
  }

  /**
   * Without clubs there is nothing to ask about, and template shows the empty state in place of
   * the pane that depends on this loader.
   */
  override async init() {
    if (this.clubs.length) await this.statuses.load();
  }

  /**
   * The button appears both when no entry was found for the club and when CLUB_STATUSES has no
   * text for the status found.
   */
  private renderAction(club: Group) {
    const found = this.statuses.value?.find(({ groupId }) => groupId === club.id);
    const status = found && CLUB_STATUSES[found.status];
    if (status) return <StatusText status={status} />;
    // The buttons share one visible word, so the accessible label adds the club's name to tell
    // them apart.
    const label = i18n.s('common:invite');
    return (
      <Button
        size="xs"
        type="blue-stroke"
        label={label}
        aria-label={`${label}: ${club.name}`}
        onPress={() => this.invite.run(club)}
      />
    );
  }

  /**
   * The list calls renderItem outside this method's own render, where MobX would not track what it
   * reads. The Observer around the action tracks the statuses for that row itself.
   */
  override template() {
    const { clubs } = this;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('common:invite_group')}
          subtitle={this.stores.states.players.getByUserId(this.userId)?.name}
          showBackButton
          onBack={this.close}
        />
        {clubs.length ? (
          <LoaderPane loader={this.statuses}>
            {() => (
              <FlashList
                data={clubs}
                contentContainerStyle={styles.list}
                keyExtractor={({ id }) => String(id)}
                renderItem={({ item }) => (
                  <ClubRow club={item}>
                    <Observer>{() => this.renderAction(item)}</Observer>
                  </ClubRow>
                )}
              />
            )}
          </LoaderPane>
        ) : (
          <EmptyState
            picture={Images.noResults()}
            title={i18n.s('InviteToActivityOverlay:no_eligible_clubs')}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  list: { paddingHorizontal: scale(16), paddingVertical: scale(6) },
});
