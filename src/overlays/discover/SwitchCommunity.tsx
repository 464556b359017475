/*
 * Lists the user's own communities by name and makes the tapped one active. Tapping a row and
 * adding a community both end in the same handler, which tells the two apart by comparing the id
 * with the active one now and with the one at opening.
 */
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { BaseBottomSheet, BottomSheetUI } from '~/components/ui/sheets';
import { SheetHeader } from './SheetHeader';

/** Changes the active community among the user's own. The callback gets its id, once it is active. */
export default class SwitchCommunity extends BaseBottomSheet {
  /**
   * Read once when the sheet is created. It must not follow the state, or a community that was
   * just added could not be told from one that was active before.
   */
  private readonly communityActive = this.stores.states.filters.activeCommunityId;

  readonly onChangeCommunity = (communityId: number) => {
    const { services, states } = this.stores;
    // Say 5 was active at opening. Tapping 7 changes the community. Adding 9 has already made it
    // active, so it only needs the reload. Tapping 5 does neither, but still closes the sheet and
    // calls back.
    if (communityId !== states.filters.activeCommunityId)
      void services.filters.changeActiveCommunity(communityId);
    else if (communityId !== this.communityActive) void this.reloadAfterAdding();
    void this.close();
    this.route.callback?.(communityId);
  };

  /** Adding a community makes it the active one, but leaves the previous one's feature flags and ads. */
  private async reloadAfterAdding(): Promise<void> {
    const { ads, user } = this.stores.services;
    // The ads wait for the flags; the two ad calls then run side by side.
    await user.loadFeatureFlags();
    await Promise.all([ads.thirdParty.init(), ads.loadAds(true)]);
  }

  /**
   * Hands over the same handler as a row tap, so a successful addition also closes this sheet and
   * informs its caller.
   */
  private readonly onAdd = () =>
    this.stores.services.navigation.post(
      '/overlays/community-center/select/add',
      null,
      this.onChangeCommunity,
    );

  override template() {
    // Sorts a copy, because `sort` would reorder the array held in the state.
    const communities = [...this.stores.states.filters.userCommunities].sort((a, b) =>
      compareNames(a.name, b.name),
    );
    const add = { label: i18n.s('common:add'), onPress: this.onAdd };
    return (
      <BottomSheetUI
        scrollable
        snapPoints={['50%', '80%']}
        onClose={this.close}
        headerComponent={<SheetHeader title={i18n.s('SwitchCommunityOverlay:title')} action={add} />}
      >
        {communities.map(({ id, name }) => {
          const isActive = id === this.communityActive;
          const color = isActive ? Colors.BLUE : Colors.BLACK;
          return (
            <Touchable
              key={id}
              role="radio"
              aria-checked={isActive}
              onPress={() => this.onChangeCommunity(id)}
              style={styles.row}
            >
              <SvgIcon name="ico-home" size={18} color={color} />
              <Text size={15} color={color} numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              {isActive && <SvgIcon name="ico-checkmark" size={16} color={color} />}
            </Touchable>
          );
        })}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(50),
    marginHorizontal: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  name: { flex: 1 },
});
