/*
 * Shows the sports as a grid with the user's own first, narrows it by a typed keyword and offers
 * an arrow to the next page. The flow name from the route decides which sports are offered,
 * whether one must be held before going on, and where the arrow leads. The sections are computed
 * from the filtered sports and the user's sport ids, while each tile opens its own sheet for
 * changes.
 */
import { type Sport, SportCompetitionType } from 'contract';
import { computed, observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { sportName } from '~/components/sports/sportNames';
import { CircularRightArrowButton, SearchInput, Text } from '~/components/ui';
import { TileGrid } from '~/components/ui/lists/TileGrid';
import { SportItem } from './SportItem';
import { findSports } from './sportsSearch';
import { ChooserHeader } from './ChooserHeader';
import { MissingHere } from './MissingHere';

/** The next page for each calling flow. Other flows return to where they were. */
const NEXT: Record<string, { uri: string; needsSport?: boolean } | undefined> = {
  onboard: { uri: '/overlays/onboard/join-club' },
  'create-meet': { uri: '/overlays/create-meet/by-privacy', needsSport: true },
  'create-competition': { uri: '/overlays/competitions/create-competition', needsSport: true },
};
/**
 * In milliseconds.
 */
const PAUSE_IN_TYPING = 200;

/** The user's sports. Each tile's sheet saves its own changes, so this page has no save button. */
export default class ManageSportsOverlay extends BaseOverlay<{ context: string }> {
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);
  /**
   * Null and an empty text both count as no search.
   */
  @observable accessor keyword: string | null = null;
  private typing?: ReturnType<typeof setTimeout>;

  private get flow(): string {
    return this.route.data.context;
  }

  /**
   * Each change restarts the wait, so "ten" typed quickly leads to one search and not three.
   * Clearing the field waits just as long.
   */
  private readonly onKeywordChange = (text: string | null) => {
    clearTimeout(this.typing);
    const search = () => (this.keyword = text?.toLowerCase() ?? null);
    this.typing = setTimeout(search, PAUSE_IN_TYPING);
  };

  /**
   * Only the competition flow leaves out sports without a competition type. The rest of the flows
   * offer the full list.
   */
  private readonly isOffered = ({ competition_type }: Sport) =>
    this.flow !== 'create-competition' || competition_type !== SportCompetitionType.None;

  /**
   * Search results keep the order in which `findSports` returns them. The full list is sorted by
   * the name shown in the user's language, which is looked up once per sport and not again in each
   * comparison.
   */
  @computed get sports(): readonly Sport[] {
    if (this.keyword) return findSports(this.keyword).filter(this.isOffered);
    return Storage.sports
      .getAll()
      .filter(this.isOffered)
      .map((sport) => ({ sport, name: sportName(sport) }))
      .toSorted((a, b) => compareNames(a.name, b.name))
      .map(({ sport }) => sport);
  }

  /**
   * A search, or a user with none of the offered sports, gets one section without headers.
   * Otherwise each sport lands in exactly one section: with 30 offered and 2 held, the headers
   * count 2 and 28.
   */
  @computed get sectionedSports() {
    const { sportIds } = this.stores.states.user;
    const own = this.sports.filter(({ id }) => sportIds.includes(id));
    if (this.keyword || !own.length) return [{ key: 'all', items: this.sports }];
    const others = this.sports.filter(({ id }) => !sportIds.includes(id));
    return [
      { key: 'user', items: own, header: this.renderSectionHeader('ManageSports:your_sports', own) },
      { key: 'all', items: others, header: this.renderSectionHeader('ManageSports:other_sports', others) },
    ];
  }

  /**
   * Flows without a needed sport pass at once, including those not listed in `NEXT`. Otherwise a
   * held sport must also be offered: a user whose single sport has no competition type can go on
   * to create a meet, but not a competition.
   */
  private get canNext(): boolean {
    return !NEXT[this.flow]?.needsSport || this.stores.states.user.sports.some(this.isOffered);
  }

  /**
   * A flow without an entry in `NEXT` closes the page, which returns to the caller.
   */
  private readonly onNext = () => {
    const next = NEXT[this.flow];
    return next ? this.stores.services.navigation.post(next.uri) : this.close();
  };

  private readonly onRequestSport = () =>
    this.stores.services.navigation.post('/overlays/help/send-feedback/request_sport');

  private renderSectionHeader(title: string, { length }: readonly Sport[]) {
    return (
      <Text type="groupLabel" role="heading" style={styles.section}>
        {i18n.s(title)} · {length}
      </Text>
    );
  }

  override template() {
    // Used in two places: below a filled grid, and alone in its place when nothing is found.
    const missing = (text: string) => (
      <MissingHere
        text={i18n.s(text)}
        link={i18n.s('ManageSports:request_sport')}
        onPress={this.onRequestSport}
      />
    );
    return (
      <View style={styles.page}>
        <ChooserHeader title={i18n.s('ManageSports:select_sports')} onBack={this.close}>
          <SearchInput onKeywordChange={this.onKeywordChange} />
        </ChooserHeader>
        {this.sports.length ? (
          <TileGrid
            keyOf={({ id }) => id}
            sections={this.sectionedSports}
            columns={3}
            renderTile={(sport) => <SportItem sport={sport} context={this.flow} />}
            footer={missing('ManageSports:not_available')}
          />
        ) : (
          missing('ManageSports:no_result')
        )}
        {this.canNext && <CircularRightArrowButton onPress={this.onNext} style={styles.next} />}
      </View>
    );
  }
}

/**
 * The arrow floats above the grid, and its distance from the bottom includes the device's safe
 * area.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  section: {
    paddingTop: verticalScale(8),
    paddingBottom: verticalScale(8),
    paddingHorizontal: scale(16),
    backgroundColor: Colors.WHITE,
  },
  next: { position: 'absolute', right: scale(16), bottom: safeBottomSpace + verticalScale(10) },
});
