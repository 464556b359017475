/*
 * Draws the user's sports as a row of chips and reports the chosen one to the parent. The order is
 * worked out from user state while rendering, and the selection is kept in this component. A press
 * first updates that selection and then passes the same value to the parent, so the two agree.
 */
import { observable } from 'mobx';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, SPORT_ICON_MAP } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { FilterChip, SideScroll } from '~/components/ui';
import { sportName } from '~/components/sports/sportNames';

interface Props {
  initialSelectedSportId?: number | null;
  /** Null: all sports. */
  onChangeSport: (id: number | null) => void;
}

const RECENT = 3;

/** The user's sports as chips, most recently played first. At most one is selected. */
export class HorizontalSportsFilters extends BaseComponent<Props> {
  /**
   * The prop is read once, when the component is built, so a later change of it does not move the
   * selection. Undefined becomes null, which stands for all sports.
   */
  @observable accessor selectedSportId = this.props.initialSelectedSportId ?? null;

  private get recentIds(): readonly number[] {
    return this.stores.states.user.stats.recentSportIds.slice(0, RECENT);
  }

  /**
   * With recent ids 5 and 2 and user sports 2, 7 and 9, the chips are 5, 2, 7, 9: sport 2 is not
   * repeated, and 5 appears although it is not among the user's sports. Ids that storage does not
   * know are dropped.
   */
  private get sports() {
    const { recentIds } = this;
    const { sports } = this.stores.states.user;
    const recent = this.storage.sports.getSportsByIds(recentIds).filter((sport) => sport !== undefined);
    return [...recent, ...sports.filter(({ id }) => !recentIds.includes(id))];
  }

  /**
   * Pressing the chip that is on turns it off: with 5 selected, a press on 5 reports null and a
   * press on 7 reports 7.
   */
  private readonly onChangeSportLocal = (id: number) => {
    const selected = id === this.selectedSportId ? null : id;
    this.selectedSportId = selected;
    this.props.onChangeSport(selected);
  };

  override template() {
    const { sports } = this;
    // Without recent sports this is -1, which matches no place, so no divider is drawn.
    const lastRecent = this.recentIds.length - 1;
    return (
      <SideScroll style={styles.strip} contentContainerStyle={styles.chips}>
        {sports.map((sport, place) => (
          <Fragment key={sport.id}>
            <FilterChip
              icon={SPORT_ICON_MAP[sport.key]}
              label={sportName(sport)}
              isOn={sport.id === this.selectedSportId}
              onPress={() => this.onChangeSportLocal(sport.id)}
            />
            {place === lastRecent && place < sports.length - 1 && <View style={styles.divider} />}
          </Fragment>
        ))}
      </SideScroll>
    );
  }
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  chips: {
    alignItems: 'center',
    gap: scale(8),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(16),
  },
  divider: { width: scale(4), height: scale(4), borderRadius: scale(2), backgroundColor: Colors.GRAY },
});
