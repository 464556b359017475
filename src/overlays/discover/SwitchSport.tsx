/*
 * Offers the user's sports as radio tiles and makes the tapped one active. A tap closes the sheet
 * and informs the caller even when that sport was active already; only the change itself is
 * skipped then.
 */
import i18n from '~/common/i18n';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { SheetHeader } from './SheetHeader';
import { SportTiles } from './SportTiles';

/** Changes the active sport. The callback gets its id, once it is active. */
export default class SwitchSport extends BaseBottomSheet {
  readonly onChangeSport = (sportId: number) => {
    const { services, states } = this.stores;
    void this.close();
    if (sportId !== states.filters.activeSportId) void services.filters.changeActiveSport(sportId);
    // Nothing above is awaited, so this runs within the tap. The caller sees the new sport because
    // the change sets the id before it first waits.
    this.route.callback?.(sportId);
  };

  private readonly onAdd = () => this.stores.services.navigation.post('/overlays/manage-sports/account');

  override template() {
    const { filters, user } = this.stores.states;
    const add = { label: i18n.s('common:add'), onPress: this.onAdd };
    return (
      <BottomSheetUI
        scrollable
        snapPoints={['50%']}
        onClose={this.close}
        headerComponent={<SheetHeader title={i18n.s('common:select_sport')} action={add} />}
      >
        <SportTiles
          role="radio"
          sports={user.sports}
          chosenIds={[filters.activeSportId]}
          onPress={this.onChangeSport}
        />
      </BottomSheetUI>
    );
  }
}
