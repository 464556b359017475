/*
 * Shows every stored community and region as cards in a two-column sheet and hands the tapped one
 * to the route's callback. Stored communities become distance-sorted places, and a tab or a search
 * narrows those to the items of the list. Both steps are computed values, so new coordinates, a
 * new keyword or another tab refresh the list without any explicit reload. Typed text takes a
 * detour through a debouncer before it becomes the keyword.
 */
import { computed, observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Debouncer } from '~/common/utilities';
import { Colors, EmptyState, Images, scale, SearchInput, Tabs, Text, Touchable } from '~/components/ui';
import { BaseBottomSheet, BottomSheetFlatList, BottomSheetUI } from '~/components/ui/sheets';
import { indexPlaces, type Place, placesByDistance } from './places';

/**
 * The current choice of the caller. It decides the opening tab and which card is marked, and does
 * not filter the list.
 */
interface RouteData {
  communityId?: number | null;
  region?: string | null;
}

const TABS = ['community', 'region'] as const;

/** Picks any community or region, without making it active. The callback gets `(communityId, region)`. */
export default class SelectCommunityOverlay extends BaseBottomSheet<RouteData> {
  @observable accessor keyword = '';
  @observable accessor tab: (typeof TABS)[number] = this.route.data.region ? 'region' : 'community';
  /**
   * The latest text, deliberately not observable: keystrokes leave the list alone until the
   * debouncer copies this into `keyword`.
   */
  private typed = '';
  private readonly typing = new Debouncer(() => (this.keyword = this.typed), 200, Infinity);

  /** Measured from the active community until the device's position arrives. */
  @computed private get places(): Place[] {
    const { app, filters } = this.stores.states;
    const from = app.ui.locationAware ? app.ui.coords : filters.activeCommunity;
    return placesByDistance(this.storage.communities.getAll(), from, filters.distanceUnit);
  }

  /**
   * Kept apart from `items` so that a new keyword reuses the index, which is rebuilt only when the
   * places change.
   */
  @computed private get index() {
    return indexPlaces(this.places);
  }

  @computed get items(): Place[] {
    // A search covers communities and regions together, whatever the tab, which is why the tabs
    // are hidden meanwhile. The order is then Fuse's, not the distance.
    if (this.keyword) return this.index.search(this.keyword).map(({ item }) => item);
    // Compares two booleans: a community has no region here, so false equals false on the
    // community tab and it stays.
    return this.places.filter(({ region }) => (region !== undefined) === (this.tab === 'region'));
  }

  override async init() {
    // No error message: the list works without a position.
    await this.stores.services.app.ui.fetchGeolocationCoords(false);
  }

  override async destroy() {
    // A call still pending would otherwise set the keyword of a sheet that is gone.
    this.typing.cancel();
  }

  private readonly onKeywordChange = (text: string | null) => {
    // Null and blank text both end up empty, which brings the tabs back.
    this.typed = text?.trim() ?? '';
    this.typing.call();
  };

  onSelect({ communityId, region }: Place): void {
    this.route.callback?.(communityId, region);
    void this.close();
  }

  private readonly renderPlace = ({ item: place }: { item: Place }) => {
    const { communityId, region } = this.route.data;
    // The kind of place is checked first. Comparing regions alone would mark every community when
    // the caller gave no region, as undefined equals undefined.
    const isChosen = place.region === undefined ? place.communityId === communityId : place.region === region;
    return (
      <View style={styles.cell}>
        <Touchable
          role="radio"
          aria-checked={isChosen}
          onPress={() => this.onSelect(place)}
          style={[styles.card, isChosen && styles.chosen]}
        >
          <Text size={13} weight={700} numberOfLines={3}>
            {place.name}
          </Text>
          {place.distance ? (
            <Text type="note">{`${i18n.decimal(place.distance)} ${this.stores.states.filters.distanceUnit}`}</Text>
          ) : null}
        </Touchable>
      </View>
    );
  };

  override template() {
    const tabs = TABS.map((key) => ({ key, label: i18n.s(`common:by_${key}`) }));
    const header = (
      <>
        <View style={styles.search}>
          <SearchInput onKeywordChange={this.onKeywordChange} />
        </View>
        {!this.keyword && <Tabs tabs={tabs} active={this.tab} onSelect={(tab) => (this.tab = tab)} />}
      </>
    );
    // The list is keyed by tab, so switching tabs mounts a fresh one instead of keeping the scroll
    // position of the other.
    return (
      <BottomSheetUI bare snapPoints={['70%', '90%']} onClose={this.close} headerComponent={header}>
        <BottomSheetFlatList
          key={this.tab}
          data={this.items}
          numColumns={2}
          keyExtractor={({ key }: Place) => key}
          renderItem={this.renderPlace}
          ListEmptyComponent={
            <EmptyState picture={Images.noResults()} title={i18n.s('search:no_match.title')} />
          }
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.list}
        />
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  search: { paddingHorizontal: scale(16), paddingTop: scale(20), paddingBottom: scale(4) },
  list: { padding: scale(12), paddingBottom: scale(40) },
  cell: { width: '50%', padding: scale(4) },
  card: {
    flexGrow: 1,
    minHeight: scale(48),
    justifyContent: 'center',
    padding: scale(12),
    borderWidth: scale(1.5),
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.PALEGREEN },
});
