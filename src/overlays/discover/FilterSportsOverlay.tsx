/*
 * Lets the user choose sports by tile or by preset and stores the result in the shared filters.
 * Tile taps change only a local selection, which the confirm button applies, while a preset pill
 * applies its own ids at once. Both ways end in `apply`. Which preset is active is not stored: it
 * is worked out by comparing the selection with the ids of each preset.
 */
import { observableRef } from 'mobx';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { sportName } from '~/components/sports/sportNames';
import { ChoicePill, scale, Text, window } from '~/components/ui';
import { BottomModalOverlay } from './BottomModalOverlay';
import { SportTiles } from './SportTiles';

/** Picks the sports that the Discover lists show. The callback gets the new ids. */
export default class FilterSportsOverlay extends BottomModalOverlay {
  @observableRef accessor selectedSportIds = this.stores.states.filters.filterSportIds;
  private readonly allIds = this.storage.sports.getAll().map(({ id }) => id);
  /**
   * `sort` works in place, so the list is copied first to leave the stored order alone.
   */
  private readonly sports = [...this.storage.sports.getAll()].sort((a, b) =>
    compareNames(sportName(a), sportName(b)),
  );

  private get myIds(): readonly number[] {
    return this.stores.states.user.sportIds;
  }

  private isExactly(ids: readonly number[]): boolean {
    const selected = this.selectedSportIds;
    // The order of the ids does not matter: `[1, 2]` matches `[2, 1]`. Equal lengths plus this
    // one-way check are enough as long as no id repeats. An empty list matches nothing, so a user
    // without sports never has "my sports" active.
    return ids.length > 0 && ids.length === selected.length && selected.every((id) => ids.includes(id));
  }

  /** From "all sports" or "my sports", a tap starts a new selection. */
  readonly onToggleSport = (id: number) => {
    const selected = this.selectedSportIds;
    // With sports 1 to 4 all selected, a tap on 2 leaves just `[2]` instead of removing it. From
    // `[1, 2]`, if that is no preset, a tap on 2 gives `[1]` and a tap on 3 gives `[1, 2, 3]`. A
    // selection made by hand that equals a preset is treated as that preset.
    if (this.isExactly(this.allIds) || this.isExactly(this.myIds)) this.selectedSportIds = [id];
    else
      this.selectedSportIds = selected.includes(id)
        ? selected.filter((other) => other !== id)
        : [...selected, id];
  };

  /**
   * The store is written before the callback runs, so the callback gets the ids that are now in
   * force. The copy keeps the store from sharing an array with a preset or the selection. Closing
   * does not wait for the save.
   */
  private apply(ids: readonly number[]): void {
    const { filters } = this.stores.states;
    filters.filterSportIds = [...ids];
    void filters.offlineSave();
    this.route.callback?.(filters.filterSportIds);
    void this.onClose();
  }

  protected get header() {
    // The confirm action applies the ids read here, and an empty selection disables it.
    const ids = this.selectedSportIds;
    return {
      title: i18n.s('filters:filter.sports'),
      action: { label: i18n.s('common:confirm'), disabled: !ids.length, onPress: () => this.apply(ids) },
    };
  }

  /**
   * The count appears only while the preset is active. A tap applies the preset and closes the
   * modal, even if it is already active.
   */
  private renderPreset(i18nKey: string, ids: readonly number[]) {
    const isChosen = this.isExactly(ids);
    const label = i18n.s(i18nKey) + (isChosen ? ` · ${ids.length}` : '');
    return <ChoicePill label={label} isChosen={isChosen} onPress={() => this.apply(ids)} />;
  }

  private renderSports(isMine: boolean) {
    // Each sport falls into exactly one of the two calls, mine or other. A user without sports
    // gets a single group, so its heading is left out.
    const sports = this.sports.filter(({ id }) => this.myIds.includes(id) === isMine);
    if (!sports.length) return null;
    return (
      <>
        {this.myIds.length > 0 && (
          <Text type="groupLabel" role="heading" style={styles.heading}>
            {i18n.s(isMine ? 'common:my_sports' : 'common:other_sports')}
          </Text>
        )}
        <SportTiles
          role="checkbox"
          sports={sports}
          chosenIds={this.selectedSportIds}
          onPress={this.onToggleSport}
        />
      </>
    );
  }

  protected renderContent() {
    // The status text fills in when no preset matches, including when nothing is selected; it then
    // shows a count of 0.
    const isCustom = !this.isExactly(this.allIds) && !this.isExactly(this.myIds);
    return (
      <>
        <View style={styles.presets}>
          {this.renderPreset('filters:all_sports', this.allIds)}
          {this.myIds.length > 0 && this.renderPreset('filters:my_sports', this.myIds)}
          {isCustom && (
            <Text
              size={13}
              weight={700}
              role="status"
            >{`${i18n.s('common:filtered')} · ${this.selectedSportIds.length}`}</Text>
          )}
        </View>
        <ScrollView style={styles.sports}>
          {this.renderSports(true)}
          {this.renderSports(false)}
        </ScrollView>
      </>
    );
  }
}

/**
 * The tiles scroll within a fixed half of the window's height, so the presets above them stay in
 * view.
 */
const styles = StyleSheet.create({
  presets: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingBottom: scale(6),
  },
  sports: { height: window.height / 2 },
  heading: { marginTop: scale(10), marginBottom: scale(2), marginHorizontal: scale(16) },
});
