/*
 * Shows a club's details in a bottom sheet. ClubPage loads the club and applies the access rules,
 * LoaderPane stands between the loader and the content, and ClubAbout draws the club once it may
 * be shown.
 */
import { StyleSheet } from 'react-native';
import { LoaderPane } from '~/components/loading';
import { BaseStyles, scale, Text } from '~/components/ui';
import { BottomSheetUI } from '~/components/ui/sheets';
import { ClubPage, type ClubRouteData } from '../ClubPage';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { ClubAbout } from './ClubAbout';

const SNAP_POINTS = ['80%'];

export default class AboutClubOverlay extends ClubSheet<ClubRouteData> {
  /** A browser can open the sheet by its URL, with nothing cached. */
  private readonly page = new ClubPage(this.route.data, { checksAccess: true });

  /**
   * Passes the loader's 'gone' state to the base sheet, which cannot see this page's own loader.
   */
  protected override get isGone(): boolean {
    return this.page.loader.state === 'gone';
  }

  override async onActive() {
    // Asks the loader again on each activation, not just the first.
    await this.page.activate();
  }

  override template() {
    // The header lies outside LoaderPane, so it has to cope with a missing group and then has no
    // text.
    const header = (
      <Text size={18} weight={800} align="center" role="heading" style={styles.title}>
        {this.group?.name}
      </Text>
    );
    return (
      <BottomSheetUI
        snapPoints={SNAP_POINTS}
        scrollable
        onClose={this.close}
        headerComponent={header}
        contentContainerStyle={BaseStyles.bgLightBlue}
      >
        <LoaderPane loader={this.page.loader}>
          {(group) => <ClubAbout page={this.page} group={group} />}
        </LoaderPane>
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  title: { paddingTop: scale(20), paddingBottom: scale(8), paddingHorizontal: scale(16) },
});
