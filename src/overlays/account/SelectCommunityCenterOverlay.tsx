/*
 * Lists the communities with their distances, holds one as selected and hands it over when the
 * arrow is pressed. The action type from the route decides the sections, the texts and what
 * `carryOut` does with the choice. A tap on a tile changes just the local selection. `onSubmit`
 * then runs `carryOut` and calls the route's callback only if that returned true. The keyword, the
 * location setting and the user's communities determine what the computed sections contain.
 */
import { computed, observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { calculateDistance, compareNames } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import { isLookedFor } from '~/components/communities/communityNames';
import { CircularRightArrowButton, IconButton, SearchInput, Text } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import { NavigationPushTypes } from '~/stores/navigation';
import { CommunityItem, type NearbyCommunity } from './CommunityItem';
import { ChooserHeader } from './ChooserHeader';
import { enterCommunity, replaceCommunity } from './communityChanges';
import { MissingHere } from './MissingHere';

/**
 * In milliseconds.
 */
const PAUSE_IN_TYPING = 200;
/** The id of a draft club in the store. */
const NEW_CLUB = -1;

/**
 * The action types told apart here are 'create-group', 'update-group', 'onboard' and 'add'.
 * Another value is handled as a replacement of the user's community.
 */
interface RouteData {
  actionType: string;
  selectedCommunityId?: number;
}

/** Picks one of all communities, for a user or a club. The calling flow determines what happens with it. */
export default class SelectCommunityCenterOverlay extends BaseOverlay<RouteData> {
  @observable accessor keyword: string | null = null;
  /**
   * The arrow is hidden while this is null. A caller can pass in an id to start with.
   */
  @observable accessor selectedCommunityId: number | null = null;
  @observable accessor submitting = false;
  private typing?: ReturnType<typeof setTimeout>;

  private get actionType(): string {
    return this.route.data.actionType;
  }

  private get isGroupContext(): boolean {
    return this.actionType === 'create-group' || this.actionType === 'update-group';
  }

  /**
   * True when a user picks outside onboarding, for example with 'add'. Clubs and onboarding leave
   * it false.
   */
  private get disableAdded(): boolean {
    return !this.isGroupContext && this.actionType !== 'onboard';
  }

  override async init() {
    // Set before the wait below, so the earlier choice shows while the location is still being
    // requested.
    this.selectedCommunityId = this.route.data.selectedCommunityId ?? null;
    await this.stores.services.app.ui.toggleGeolocation(true, false);
  }

  /**
   * Each change restarts the wait, so the list is filtered once typing pauses. The keyword is kept
   * in lower case, and null stays null.
   */
  private readonly onKeywordChange = (text: string | null) => {
    clearTimeout(this.typing);
    const search = () => (this.keyword = text?.toLowerCase() ?? null);
    this.typing = setTimeout(search, PAUSE_IN_TYPING);
  };

  /** Nearest first when the position is known; those without a distance come last. */
  @computed get communities(): readonly NearbyCommunity[] {
    const { app, filters } = this.stores.states;
    const { latitude, longitude } = app.ui.coords;
    const { distanceUnit } = filters;
    // The copies carry the distance, and the sorting below reorders this new array and not the
    // stored list.
    const all = Storage.communities.getAll().map((community) => ({
      ...community,
      distance: calculateDistance(distanceUnit, latitude, longitude, community.latitude, community.longitude),
    }));
    // A missing distance counts as infinite: 3, none, 1 becomes 1, 3, none. Two missing ones
    // compare as NaN, which sorting treats as equal, so they keep their order.
    if (app.ui.locationAware) return all.sort((a, b) => (a.distance ?? Infinity) - (b.distance ?? Infinity));
    // Without a location, search results are sorted by name, while the unsearched list keeps its
    // stored order.
    return this.keyword ? all.sort((a, b) => compareNames(a.name, b.name)) : all;
  }

  /**
   * The order of the tests matters: a search overrides the grouping, and a club's sections take
   * precedence over the recommended one.
   */
  @computed get sectionedCommunities() {
    const { app, user } = this.stores.states;
    const { communities, keyword } = this;
    // The key also selects the header text, so 'user' needs a translation under "community:user".
    // A new section needs a text of its own.
    const section = (key: string, items: readonly NearbyCommunity[]) => ({
      key,
      items,
      header: this.renderSectionHeader(`community:${key}`),
    });
    if (keyword) return [{ key: 'found', items: communities.filter((each) => isLookedFor(each, keyword)) }];
    if (this.isGroupContext) {
      // For a club, the user's own communities come first. A section stays in the list even when
      // it has no items.
      const isOwn = ({ id }: NearbyCommunity) => user.communityIds.includes(id);
      return [
        section('user', communities.filter(isOwn)),
        section(
          'other',
          communities.filter((community) => !isOwn(community)),
        ),
      ];
    }
    // This relies on the list being sorted by distance: with 1, 3, 5 and 8, the first is
    // recommended and the other three follow.
    if (app.ui.locationAware)
      return [section('recommended', communities.slice(0, 1)), section('other', communities.slice(1))];
    return [{ key: 'all', items: communities }];
  }

  /**
   * An id that finds no community ends here, and `submitting` ignores further taps until the work
   * is done.
   */
  private readonly onSubmit = async () => {
    const pick = Storage.communities.getById(this.selectedCommunityId ?? 0);
    if (!pick || this.submitting) return;
    this.submitting = true;
    // The callback runs after `carryOut` has closed this page or opened the next one, and is
    // skipped after a failed request.
    if (await this.carryOut(pick.id)) this.route.callback?.(pick.id);
    this.submitting = false;
  };

  /** False when the request failed, so that the caller does not continue with the choice. */
  private async carryOut(id: number): Promise<boolean> {
    const { app, navigation } = this.stores.services;
    if (this.actionType === 'create-group') {
      const club = this.stores.states.groups.getByGroupId(NEW_CLUB);
      if (!club) return true;
      // The draft is changed in the store before the next page opens, since that page is told just
      // the draft's id.
      club.communityId = id;
      const next = `/overlays/groups/manage-group-sport/${NEW_CLUB}`;
      await navigation.post(next, null, undefined, NavigationPushTypes.ADDITION);
    } else if (this.actionType === 'update-group') {
      // No request is made here. The caller receives the id through the callback and carries on
      // from there.
      await this.close();
    } else {
      // Onboarding takes the same path as a replacement and differs only in what follows.
      const change = this.actionType === 'add' ? enterCommunity : replaceCommunity;
      // The page stays open with the selection intact, so the user can press the arrow again.
      if (!(await change(id))) return false;
      if (this.actionType === 'onboard') {
        const next = '/overlays/manage-sports/onboard';
        await navigation.post(next, null, undefined, NavigationPushTypes.ADDITION);
        // Onboarding goes on to the sports without a message, and this page is not closed here.
        return true;
      }
      // The community is certain to exist, as `onSubmit` has just found it by the same id.
      const community = Storage.communities.getById(id)!.name;
      app.ui.indicate(i18n.s('community:selected', { community }));
      await this.close();
    }
    return true;
  }

  private renderSectionHeader(title: string) {
    return (
      <Text type="section" role="heading" style={styles.section}>
        {i18n.s(title)}
      </Text>
    );
  }

  override template() {
    const { services, states } = this.stores;
    const { locationAware } = states.app.ui;
    const sections = this.sectionedCommunities;
    // Counting sections would not do, because the grouped lists return two sections even when both
    // are empty.
    const isEmpty = sections.every(({ items }) => !items.length);
    return (
      <View style={styles.page}>
        <ChooserHeader
          title={i18n.s(this.isGroupContext ? 'community:join_community.group' : 'community:join_community')}
          note={this.isGroupContext ? undefined : i18n.s('community:intro')}
          onBack={this.close}
          right={
            <IconButton
              icon={locationAware ? 'ico-location-fill' : 'ico-location'}
              color={locationAware ? Colors.BLUE : Colors.BLACK}
              label={i18n.s('community:recommended')}
              aria-pressed={locationAware}
              onPress={() => services.app.ui.toggleGeolocation(!locationAware)}
            />
          }
        >
          <SearchInput onKeywordChange={this.onKeywordChange} />
        </ChooserHeader>
        {isEmpty ? (
          <MissingHere
            text={i18n.s('community:no_result')}
            link={i18n.s('community:request')}
            onPress={() => services.navigation.post('/overlays/help/send-feedback/request_community')}
          />
        ) : (
          <View role="radiogroup" aria-label={i18n.s('community:join_community')} style={styles.choices}>
            <TileGrid
              keyOf={({ id }) => id}
              sections={sections}
              columns={2}
              renderTile={(community) => (
                <CommunityItem
                  community={community}
                  selectedCommunityId={this.selectedCommunityId}
                  onSelect={(id) => (this.selectedCommunityId = id)}
                  disableAdded={this.disableAdded}
                />
              )}
            />
          </View>
        )}
        {this.selectedCommunityId !== null && (
          <CircularRightArrowButton isBusy={this.submitting} onPress={this.onSubmit} style={styles.next} />
        )}
      </View>
    );
  }
}

/**
 * The group around the grid has to flex, or the grid would not get the height that is left below
 * the header.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  choices: { flex: 1 },
  section: {
    paddingVertical: verticalScale(8),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
  next: { position: 'absolute', right: scale(16), bottom: safeBottomSpace + verticalScale(10) },
});
