/*
 * Combines the search field, the tabs and the content below them around one `DiscoverModel`, which
 * holds the state they share. Typing and tab presses go into the model, and `isSearching` then
 * decides between search results and the community's panes. Routes reach the same model through
 * `showPane`.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseScreen } from '~/components/base';
import {
  Colors,
  IconButton,
  scale,
  SearchField,
  TopSpace,
  TransitionConfig,
  TransitionTypes,
} from '~/components/ui';
import type { RouteRecord } from '~/stores/navigation';
import { type DiscoverFilters, DiscoverModel } from './DiscoverModel';
import { DiscoverTabs } from './DiscoverTabs';
import { FadeIn } from './FadeIn';
import { SearchResults } from './search/SearchResults';
import { SearchCommunity } from './SearchCommunity';

interface RouteData {
  pane?: string;
}

/** The Discover tab: the active community's meets, clubs, players, competitions and coaches, and a search. */
export default class Search extends BaseScreen<RouteData> {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  readonly model = new DiscoverModel();

  /**
   * A route that names a known pane also clears a running search. Other routes leave both alone.
   */
  override onUpdateRoute(route: RouteRecord<RouteData>): void {
    super.onUpdateRoute(route);
    this.model.showPane(route.data.pane);
  }

  /**
   * The new count reaches the active pane as its `visit`, which tells it that the user has come
   * back.
   */
  override async onActive() {
    this.model.visits += 1;
  }

  /**
   * Both the tabs and the pager call this, so every change of pane made on the screen resets the
   * route. The empty data names no pane, which `showPane` takes as no change.
   */
  readonly onChangeFilter = (key: DiscoverFilters) => {
    // Navigation ignores a post of the current URI, so the URI must not go on naming a pane that was left.
    this.route = { ...this.route, uri: '/screens/discover', data: {} };
    this.model.onChangeFilter(key);
  };

  private readonly onClear = () => {
    this.model.onClear();
    Keyboard.dismiss();
  };

  private readonly onCreate = () => this.stores.services.navigation.post('/overlays/create');

  /**
   * Starting a search unmounts `SearchCommunity`. The chosen pane survives because it is kept in
   * the model. `model.onSearch` can be passed as it is because `actionBound` ties it to the model.
   */
  override template() {
    const { model } = this;
    return (
      <View style={styles.page}>
        <TopSpace extraSpace={1} />
        <View style={styles.top}>
          <View style={styles.fill}>
            <SearchField
              value={model.text}
              placeholder={i18n.s('common:search.placeholder')}
              onChange={model.onSearch}
              onClear={this.onClear}
            />
          </View>
          <IconButton
            icon="ico-create"
            size={24}
            color={Colors.BLUE}
            label={i18n.s('common:create')}
            onPress={this.onCreate}
          />
        </View>
        <DiscoverTabs active={model.highlightedFilter} onSelect={this.onChangeFilter} />
        <FadeIn delay={350} style={styles.fill}>
          {model.isSearching ? (
            <SearchResults model={model} />
          ) : (
            <SearchCommunity model={model} onChangeFilter={this.onChangeFilter} />
          )}
        </FadeIn>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(4),
    paddingLeft: scale(16),
    paddingRight: scale(6),
    paddingTop: scale(6),
  },
  fill: { flex: 1 },
});
