/*
 * Provides the frame of the street cred sheets: a title, chips that open the community and sport
 * switchers, and a body chosen by the user's sports. The chips only navigate; the switch comes
 * back as a change of the shared filters, which the reaction started in init turns into a call of
 * the subclass's reload. Rendering takes the same sport getter, so the body and the load agree on
 * the sport.
 */
import type { Sport } from 'contract';
import { reaction } from 'mobx';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { sportName } from '~/components/sports/sportNames';
import { Colors, FilterChip, scale, SideScroll, Text, verticalScale } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { NoKudos } from './NoKudos';
import { NoSports } from './NoSports';

const SNAP_POINTS = ['90%'];

/** A sheet of street cred in the active sport and community. It reloads when either changes. */
export abstract class StreetCredSheet extends BaseBottomSheet {
  protected abstract readonly title: string;
  /**
   * A subclass sets this to false to leave the community chip out.
   */
  protected readonly hasCommunityChip: boolean = true;
  private stop?: () => void;

  /** Drops what is shown and loads for the current filters. */
  protected abstract reload(): unknown;
  protected abstract renderBody(sport: Sport): ReactNode;

  /** Null until there is something to load. */
  protected get sport(): Sport | null {
    // With no sports of their own the user gets null here, even if the filters still hold an
    // active sport.
    const { filters, user } = this.stores.states;
    return user.sportIds.length ? filters.activeSport : null;
  }

  /**
   * The key is a string, so a new sport object with the same id doesn't load again. The immediate
   * run makes the first load; without a sport it does nothing, and the reaction waits for the key
   * to change.
   */
  override async init() {
    // Observing the ids also covers the user's first sport, which becomes active without a bus event.
    this.stop = reaction(
      () => `${this.sport?.id} ${this.stores.states.filters.activeCommunityId}`,
      () => this.sport && this.reload(),
      { fireImmediately: true },
    );
  }

  /**
   * Without this the reaction would go on loading for a closed sheet. The call is optional because
   * `stop` is unset until init has run.
   */
  override async destroy() {
    this.stop?.();
  }

  override template() {
    const { filters, user } = this.stores.states;
    const { navigation } = this.stores.services;
    const { sport } = this;
    // Kept apart from `sport` because the two empty cases differ: no sports at all shows NoSports,
    // while sports without an active one show NoKudos.
    const hasSports = user.sportIds.length > 0;
    return (
      <BottomSheetUI
        snapPoints={SNAP_POINTS}
        bare
        hasHandle
        onClose={this.close}
        contentContainerStyle={styles.sheet}
      >
        <Text type="header" size={18} role="heading" style={styles.title}>
          {`${i18n.s('stats:street_cred')}: ${this.title}`}
        </Text>
        <SideScroll style={styles.scroller} contentContainerStyle={styles.chips}>
          {this.hasCommunityChip && (
            <FilterChip
              isOn
              icon="ico-map-pin"
              label={filters.shortCommunityName}
              onPress={() => void navigation.post('/overlays/active-community/switch')}
            />
          )}
          {hasSports && (
            <FilterChip
              isOn={sport !== null}
              label={i18n.s('common:sports') + (sport ? ` · ${sportName(sport)}` : '')}
              onPress={() => void navigation.post('/overlays/active-sport/switch')}
            />
          )}
        </SideScroll>
        {!hasSports && <NoSports />}
        {hasSports && (sport ? this.renderBody(sport) : <NoKudos />)}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  sheet: { backgroundColor: Colors.LIGHTBLUE },
  title: { paddingHorizontal: scale(16) },
  scroller: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: scale(8), paddingHorizontal: scale(16), paddingVertical: verticalScale(8) },
});
