/*
 * Opens a sheet for one tag, titled with its name, in which GroupMemberList offers the club's
 * members. The sheet closes once a member has been given the tag.
 */
import { OverlayHeader } from '~/components/ui';
import { BottomSheetUI } from '~/components/ui/sheets';
import type { GroupTag } from '~/stores/groups';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { GroupMemberList } from './GroupMemberList';

const SNAP_POINTS = ['80%'];

export default class TagMemberOverlay extends ClubSheet<{ tagId: string }> {
  /**
   * Looked up anew in the group, so a renamed or deleted tag is noticed.
   */
  private get tag(): GroupTag | undefined {
    return this.group?.tags.find(({ id }) => id === this.route.data.tagId);
  }

  /**
   * Also true while there is no group, since the tag is found through it.
   */
  protected override get isGone(): boolean {
    return !this.tag;
  }

  override template() {
    const { group, tag } = this;
    if (!group || !tag) return null;
    return (
      <BottomSheetUI
        snapPoints={SNAP_POINTS}
        bare
        hasHandle
        disableClosingWhenSheetChanged
        onClose={this.close}
      >
        <OverlayHeader
          title={tag.tag}
          showBackButton
          onBack={this.close}
          bottomBorder
          shadow={false}
          hideTopSpace
        />
        <GroupMemberList group={group} tag={tag} onTagged={this.close} />
      </BottomSheetUI>
    );
  }
}
