/*
 * Lists the meets and competitions to which one player can be invited, and sends the invitation
 * when a card is pressed. The player's id comes from the route; init loads that player with their
 * sports, since the eligibility checks compare sports. The activities getter filters the stores'
 * meets and competitions through those checks and feeds both the tab counts and the list. A press
 * runs the invite action, which closes the overlay before it sends the request.
 */
import { GetPlayerScopes } from 'contract';
import { computed, observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseOverlay } from '~/components/base';
import { CompetitionCard } from '~/components/competitions/CompetitionCard';
import { AsyncAction } from '~/components/forms';
import { LoaderPane } from '~/components/loading';
import { SharedRoundTabComponent } from '~/components/meets/SharedRoundTabComponent';
import { Colors, FlashList, OverlayHeader, scale, verticalScale } from '~/components/ui';
import { Competition } from '~/stores/competitions';
import type { Meet } from '~/stores/meets';
import { MeetCardComponent } from '../meetCard/MeetCardComponent';
import { inviteToCompetition } from '../targets/CompetitionTarget';
import { inviteToMeet } from '../targets/MeetTarget';
import { ActivitiesFooter } from './ActivitiesFooter';
import { canInviteToCompetition, canInviteToMeet } from './eligibility';

type Activity = Meet | Competition;

/**
 * The keys double as the type of the active tab and as the keys of the activities record, so a tab
 * added here does not compile until the getter returns a list for it.
 */
const TABS = [
  { key: 'all', textKey: 'common:all' },
  { key: 'meets', textKey: 'common:meets' },
  { key: 'competitions', textKey: 'common:competitions' },
] as const;
type Tab = (typeof TABS)[number]['key'];

/**
 * Ids may coincide between the two kinds, so the kind goes into the list key: "meet:7" and
 * "competition:7" stay apart. As the item type, it also makes FlashList recycle a card only for
 * the same kind.
 */
const kindOf = (activity: Activity) => (activity instanceof Competition ? 'competition' : 'meet');

/** Invites one player to a meet or competition that the user runs. */
export default class InviteToActivityOverlay extends BaseOverlay<{ context: string; contextId: string }> {
  @observable accessor tabActive: Tab = 'all';
  private readonly userId = Number(this.route.data.contextId);

  /** A player seen only in a list is cached without their sports, and would fit no activity. */
  private readonly withSports = new Loader({
    load: () =>
      this.stores.services.players.getPlayersByUserId(this.userId, [
        GetPlayerScopes.BASIC_PROFILE,
        GetPlayerScopes.SPORT_PROFILES,
      ]),
  });

  /**
   * The overlay closes without waiting for the answer, and the rest still runs afterwards, so it
   * relies on the stores and the id and not on anything on screen. The confirmation appears only
   * on success.
   */
  private readonly invite = new AsyncAction(async (activity: Activity) => {
    void this.close();
    const { isSuccess } = await (activity instanceof Competition
      ? inviteToCompetition(activity.id, this.userId)
      : inviteToMeet(activity.id, this.userId));
    if (isSuccess) this.stores.services.app.ui.indicate(i18n.s('InviteToActivityOverlay:invited'));
  });

  override async init() {
    await this.withSports.load();
  }

  /**
   * Null for any other context and possibly missing from the store; both filters below then reject
   * everything and the lists are empty.
   */
  private get player() {
    return this.route.data.context === 'player' ? this.stores.states.players.getByUserId(this.userId) : null;
  }

  /**
   * Cached by MobX until something it reads changes, so reading it for the counts and again for
   * the list does not filter twice.
   */
  @computed private get activities(): Record<Tab, Activity[]> {
    const { player } = this;
    const { states } = this.stores;
    const meets = states.meets.meets.filter((meet) => player && canInviteToMeet(meet, player));
    const competitions = states.competitions.currentCompetitions.filter(
      (competition) => player && canInviteToCompetition(competition, player),
    );
    // The spread makes a new array, so sorting leaves the two separate lists in their store order.
    // An activity without a start time counts as 0 and comes first: starts of 300, none and 100
    // give none, 100, 300.
    const all = [...meets, ...competitions].sort((a, b) => (a.startDateTime ?? 0) - (b.startDateTime ?? 0));
    return { all, meets, competitions };
  }

  /**
   * The form for a new meet opens with this player's id in its route. A user who has no sports yet
   * is sent to the page for managing them instead.
   */
  private readonly onCreateMeet = () => {
    const { services, states } = this.stores;
    void services.navigation.post(
      states.user.sportIds.length
        ? `/overlays/create-meet/player/${this.userId}`
        : '/overlays/manage-sports/create-meet',
    );
  };

  /**
   * Passing onPress replaces the cards' own action, so a press invites and does not open the
   * activity. As an arrow property it keeps its this value when the list calls it.
   */
  private readonly renderActivity = ({ item }: { item: Activity }) => (
    <View style={styles.card}>
      {item instanceof Competition ? (
        <CompetitionCard competitionId={item.id} onPress={() => this.invite.run(item)} />
      ) : (
        <MeetCardComponent meetId={item.id} onPress={() => this.invite.run(item)} />
      )}
    </View>
  );

  override template() {
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('common:invite_activity')}
          subtitle={this.player?.name}
          showBackButton
          onBack={this.close}
        />
        <LoaderPane loader={this.withSports}>{() => this.renderActivities()}</LoaderPane>
      </View>
    );
  }

  /**
   * The key on the list remounts it when the tab changes, so a new tab does not inherit the old
   * scroll position. The footer gets no callback on the competitions tab, which removes the link
   * for creating a meet.
   */
  private renderActivities() {
    const { activities, tabActive } = this;
    return (
      <>
        <SharedRoundTabComponent
          showCount
          style={styles.tabs}
          tabs={TABS.map(({ key, textKey }) => ({
            key,
            title: i18n.s(textKey),
            count: activities[key].length,
          }))}
          tabActive={tabActive}
          onChangeTab={(key) => (this.tabActive = key as Tab)}
        />
        <FlashList
          key={tabActive}
          data={activities[tabActive]}
          keyExtractor={(activity) => `${kindOf(activity)}:${activity.id}`}
          getItemType={kindOf}
          renderItem={this.renderActivity}
          ListFooterComponent={
            <ActivitiesFooter
              isEmpty={!activities[tabActive].length}
              onCreateMeet={tabActive === 'competitions' ? undefined : this.onCreateMeet}
            />
          }
        />
      </>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  tabs: { paddingHorizontal: scale(12) },
  card: { paddingHorizontal: scale(12), paddingVertical: verticalScale(6) },
});
