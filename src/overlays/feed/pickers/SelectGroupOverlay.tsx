/*
 * Lists the clubs already held in the groups state and lets the user pick one, without starting a
 * load of its own. Each row goes through renderChoice of the base class, which receives the club's
 * id and name together with an avatar.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Colors, EmptyState, FlashList, Images, OverlayHeader, scale } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { PickerOverlay } from './PickerOverlay';

/** Picks one of the cached clubs. */
export default class SelectGroupOverlay extends PickerOverlay {
  /**
   * The id is turned into a string to fit the row shape that renderChoice shares with the player
   * picker. The arrow property keeps this bound when the list calls it.
   */
  private readonly renderClub = ({ item: { id, name, imageUrl, sportId } }: { item: Group }) =>
    this.renderChoice(
      { id: String(id), name },
      <GroupAvatar imageUrl={imageUrl} sportId={sportId} style={styles.picture} />,
    );

  override template() {
    return (
      <View style={styles.page}>
        <OverlayHeader title={i18n.s('common:share_club')} showBackButton onBack={this.close} />
        <FlashList
          data={this.stores.states.groups.known}
          renderItem={this.renderClub}
          keyExtractor={({ id }) => String(id)}
          ListEmptyComponent={<EmptyState picture={Images.discussion()} title={i18n.s('content:no_clubs')} />}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  picture: { width: scale(48), height: scale(48), borderRadius: scale(24) },
});
