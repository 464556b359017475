/*
 * Shows a club's members as a grid of tiles and resolves the selected ones into a competition.
 * `init` loads the full member list if the store has only part of it, `members` filters and sorts
 * it, and `toggle` keeps the selection within `maxCount`. `commit` then sends the selected members
 * one after another, reloads the competition and closes the page if nobody was refused. The chosen
 * action supplies the resolution to send, the test for who is already done and the label for them.
 */
import { DenormalizedGroupScope } from 'contract';
import { computed, observable, observableRef } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { compareNames, localeIncludes } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { LoaderPane } from '~/components/loading';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { PlayerTile } from '~/components/players/PlayerTile';
import { Colors, EmptyState, Images, LoadingMark, OverlayHeader, scale, SearchField } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import type { Group } from '~/stores/groups';
import type { Player } from '~/stores/players';
import { type ClubMembersAction, type ClubMembersActionName, SelectClubMembersActions } from './actions';

interface RouteData {
  groupId: string;
  action: ClubMembersActionName;
  competitionId: string;
  competitionTeamId?: string;
  /** How many members can be chosen at once; one by default. */
  maxCount?: number;
  onSuccess?: () => void;
}

/** Adds members of a club to the club's competition: as players, as staff, or to a team. */
export default class SelectClubMembersOverlay extends BaseOverlay<RouteData> {
  /**
   * Tracked by reference only, so a change has to assign a new array; pushing to the old one would
   * update nothing on screen.
   */
  @observableRef accessor selectedIds: readonly number[] = [];
  @observable accessor keyword = '';
  /**
   * Route values arrive as text, while the stores look clubs up by number.
   */
  private readonly groupId = Number(this.route.data.groupId);
  /**
   * Undefined if the route names an unknown action, which `template` answers with the unavailable
   * page.
   */
  private readonly action: ClubMembersAction | undefined = SelectClubMembersActions[this.route.data.action];
  /**
   * Falls back to one for a missing or unreadable value and never goes below it: "3" gives 3,
   * while undefined, 0 and -2 give 1.
   */
  private maxCount = Math.max(1, Number(this.route.data.maxCount) || 1);

  /**
   * The type is written out because the initializer refers to `fullClub` itself, which TypeScript
   * can't infer.
   */
  private readonly fullClub: Loader<Group> = new Loader({
    load: () =>
      this.stores.services.groups.group.loadGroupById(this.groupId, [
        DenormalizedGroupScope.Users,
        DenormalizedGroupScope.Tags,
      ]),
    // Also accepts the stored club after a successful load whose member list doesn't match the
    // count. Otherwise such a club would never count as loaded.
    cached: () =>
      this.hasAllMembers || (this.fullClub.isSettled && !this.fullClub.hasFailed) ? this.club : undefined,
  });

  /** Stays open after a failure, with the members who were not added still selected. */
  private readonly commit = new AsyncAction(async () => {
    const { competitionId, competitionTeamId, onSuccess } = this.route.data;
    const { participant, competition } = this.stores.services.competitions;
    // The action can't be missing here, as the button that runs `commit` isn't rendered without
    // one.
    const resolution = this.action!.resolution(competitionTeamId);
    const refused: number[] = [];
    for (const userId of this.selectedIds) {
      const { isSuccess } = await participant.resolveParticipant(competitionId, userId, resolution);
      // Each success uses up a place. With a limit of 3 and three selected, one success leaves a
      // limit of 2, which still fits the two who were refused.
      if (isSuccess) this.maxCount = Math.max(1, this.maxCount - 1);
      else refused.push(userId);
    }
    // Reloaded even if some were refused, so that the tiles of those who were added turn to done.
    await competition.loadCompetitionById(competitionId);
    // Those who were added leave the selection, so pressing the button again sends only the
    // refused ones.
    this.selectedIds = refused;
    if (refused.length) return;
    onSuccess?.();
    await this.close();
  });

  private get club() {
    return this.stores.states.groups.getByGroupId(this.groupId);
  }

  private get competition() {
    return this.stores.states.competitions.getCompetitionById(this.route.data.competitionId);
  }

  private get hasAllMembers(): boolean {
    // Compares the loaded members with the club's own count, as the store may hold a club with
    // only some of its members.
    return this.club?.members.length === this.club?.counts.members;
  }

  @computed private get members(): Player[] {
    const { players, user } = this.stores.states;
    // Leaves out the signed-in user, who can't be selected here.
    const ids = (this.club?.eligibleMembers ?? [])
      .map(({ userId }) => userId)
      .filter((id) => id !== user.userId);
    const all = players.getByUserIds(ids);
    const keyword = this.keyword.trim();
    // Matches are sorted by name, which suits looking for somebody; without a keyword, the most
    // recently seen come first.
    return keyword
      ? all.filter(({ name }) => localeIncludes(name, keyword)).sort((a, b) => compareNames(a.name, b.name))
      : all.sort((a, b) => b.lastSeen - a.lastSeen);
  }

  override async init() {
    if (!this.hasAllMembers) await this.fullClub.load();
  }

  private toggle(userId: number): void {
    // `commit` is working through the selection and replaces it at the end, so a change made
    // meanwhile would be lost.
    if (this.commit.isBusy) return;
    const ids = this.selectedIds;
    // Beyond the limit the oldest choice gives way: with a limit of 2, adding 9 to 5 and 8 leaves
    // 8 and 9. With a limit of 1, a tap simply moves the selection.
    this.selectedIds = ids.includes(userId)
      ? ids.filter((id) => id !== userId)
      : [...ids, userId].slice(-this.maxCount);
  }

  private renderMember(player: Player) {
    const { competition, action } = this;
    const participant = competition?.getParticipantOfUser(player.userId);
    // Not set for members who aren't in the competition, which leaves their tile enabled and
    // without a status.
    const isDone =
      participant && action?.isDone(participant, competition!, this.route.data.competitionTeamId);
    return (
      <PlayerTile
        player={player}
        isSelected={this.selectedIds.includes(player.userId)}
        disabled={isDone}
        status={isDone ? { textKey: action!.doneTextKey, tone: 'green' } : undefined}
        onPress={() => this.toggle(player.userId)}
      />
    );
  }

  override template() {
    if (!this.club || !this.competition || !this.action)
      return <UnavailablePageSharedComponent onBack={this.close} />;
    const { members } = this;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('common:add_club_member')}
          showBackButton
          onBack={this.close}
          buttons={[
            this.commit.isBusy
              ? { component: <LoadingMark size={24} /> }
              : this.selectedIds.length > 0 && { text: i18n.s('common:add'), action: this.commit.run },
          ]}
        />
        <View style={styles.search}>
          <SearchField
            value={this.keyword}
            onChange={(text) => (this.keyword = text)}
            placeholder={i18n.s('SelectClubMembersOverlay:search_club_member')}
          />
        </View>
        <LoaderPane loader={this.fullClub}>
          {() =>
            members.length ? (
              <TileGrid
                columns={4}
                sections={[{ key: 'members', items: members }]}
                keyOf={({ userId }) => userId}
                renderTile={(player) => <Observer>{() => this.renderMember(player)}</Observer>}
              />
            ) : (
              <EmptyState
                picture={Images.noResults()}
                title={i18n.s('InviteFriendsOverlay:cant_find_any_players')}
              />
            )
          }
        </LoaderPane>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  search: { paddingHorizontal: scale(16), paddingVertical: scale(12) },
});
