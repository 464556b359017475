/*
 * Shows a club's tags in a sheet, in their stored order, with controls to add, drag and delete
 * them. ReorderableList handles the dragging and hands each TagRow its controls; a changed order
 * comes back as the whole array and goes to the group service. With no tags, a description and a
 * button take the list's place, and the plus in the title is left out so that adding is offered
 * once. Both ways of adding lead through askForName to create.
 */
import { GroupTagVisibility, MAX_LENGTH } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { generateUUID } from '~/common/utilities';
import { Button, Colors, IconButton, scale, SectionTitle, Text } from '~/components/ui';
import { BottomSheetUI } from '~/components/ui/sheets';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { ReorderableList } from './ReorderableList';
import { TagRow } from './TagRow';

const SNAP_POINTS = ['80%'];
/**
 * Fixed and shared by all rows, because ReorderableList works out positions from it instead of
 * measuring.
 */
const ROW_HEIGHT = scale(62);

/** Where admins create, order and delete the tags of their members. */
export default class GroupTagsOverlay extends ClubSheet {
  private readonly askForName = () =>
    this.stores.services.app.ui.ask({
      title: i18n.s('GroupTagsOverlay:placeholder_tag'),
      maxLength: MAX_LENGTH.name,
      // An empty answer creates nothing.
      onAnswer: (name) => name && this.create(name),
    });

  private create(name: string): void {
    const { app, groups } = this.stores.services;
    // Case is ignored, so "coach" is refused when "Coach" exists. The id of a new tag is generated
    // here and sent along with the name.
    if (this.group?.tags.some(({ tag }) => tag.toLowerCase() === name.toLowerCase()))
      app.ui.prompt({ title: i18n.s('GroupTagsOverlay:tag_existed') });
    else void groups.groupTag.createGroupTag(this.groupId, generateUUID(), name, GroupTagVisibility.All, 1);
  }

  override template() {
    // toSorted copies, which leaves the store's own array untouched. Without a group the list is
    // empty.
    const tags = this.group?.tags.toSorted((a, b) => a.order - b.order) ?? [];
    const addLabel = i18n.s('GroupTagsOverlay:add_a_tag');
    return (
      <BottomSheetUI snapPoints={SNAP_POINTS} bare hasHandle onClose={this.close}>
        <SectionTitle title={i18n.s('GroupTagsOverlay:group_tags')}>
          {tags.length > 0 && (
            <IconButton icon="ico-plus" color={Colors.BLUE} label={addLabel} onPress={this.askForName} />
          )}
        </SectionTitle>
        {tags.length ? (
          <ReorderableList
            items={tags}
            keyOf={(tag) => tag.id}
            rowHeight={ROW_HEIGHT}
            renderRow={(tag, controls) => <TagRow tag={tag} count={tags.length} {...controls} />}
            onReorder={(order) =>
              void this.stores.services.groups.group.updateOrderGroupTags(this.groupId, order)
            }
          />
        ) : (
          <View style={styles.empty}>
            <Text type="body" color={Colors.DARKGRAY}>
              {i18n.s('GroupTagsOverlay:group_des')}
            </Text>
            <Button
              size="sm"
              type="blue-stroke"
              iconLeft="ico-plus"
              label={addLabel}
              onPress={this.askForName}
            />
          </View>
        )}
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  empty: { alignItems: 'flex-start', gap: scale(16), paddingHorizontal: scale(16) },
});
