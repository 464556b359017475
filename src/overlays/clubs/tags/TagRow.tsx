/*
 * Draws one tag in the reorderable list: a drag handle, the name with its number of members, a
 * delete button and a link to manage its members. The row can be picked up by a long press
 * anywhere or at once by the handle, and both call the list's startDrag. Screen readers and keys
 * use the handle as an adjustable value instead, which calls moveBy.
 */
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Adjustable, BaseStyles, Colors, IconButton, scale, SvgIcon, Text } from '~/components/ui';
import stores from '~/stores';
import type { GroupTag } from '~/stores/groups';
import { TextLink } from '../shared/TextLink';
import type { ReorderControls } from './ReorderableList';
import { openTagMembers } from './tagExpiry';

/**
 * In milliseconds.
 */
const LONG_PRESS = 250;

const confirmDeletion = (tag: GroupTag) =>
  stores.services.app.ui.confirm({
    title: i18n.s('GroupTagsOverlay:alert_delete_tag_title'),
    yes: i18n.s('common:delete'),
    // Runs only after the user has confirmed.
    onConfirm: () => stores.services.groups.groupTag.deleteGroupTag(tag.groupId, tag.id),
  });

/**
 * The outer Pressable is neither accessible nor in the tab order; otherwise it would hide the
 * controls inside it from screen readers. Positions are spoken from 1, so index 0 of 3 tags is 1
 * of 3. A tag that is being created or deleted is dimmed.
 */
export const TagRow = observer(
  ({ tag, index, count, startDrag, moveBy }: ReorderControls & { tag: GroupTag; count: number }) => (
    <Pressable
      accessible={false}
      tabIndex={-1}
      delayLongPress={LONG_PRESS}
      onLongPress={startDrag}
      style={[styles.row, (tag.isCreating || tag.isDeleting) && BaseStyles.opacity50]}
    >
      <Adjustable
        aria-label={i18n.s('groups:move_tag', { name: tag.tag })}
        aria-valuemin={1}
        aria-valuemax={count}
        aria-valuenow={index + 1}
        onTurn={moveBy}
        // The handle needs no long press.
        onStartShouldSetResponder={() => true}
        onResponderGrant={(event) => {
          startDrag(event);
          // Keeps Android's list from scrolling with the touch.
          return true;
        }}
        style={styles.handle}
      >
        <SvgIcon name="ico-six-dot" size={16} color={Colors.MEDIUMGRAY} />
      </Adjustable>
      <View style={BaseStyles.flex1}>
        <Text type="item" numberOfLines={1}>
          {tag.tag}
        </Text>
        <Text type="note">{i18n.s('GroupTagsOverlay:x_members', { x: tag.usersCount })}</Text>
      </View>
      <IconButton
        icon="ico-trash"
        size={18}
        color={Colors.RED}
        label={i18n.s('groups:delete_tag', { name: tag.tag })}
        onPress={() => confirmDeletion(tag)}
      />
      <TextLink label={i18n.s('GroupTagsOverlay:manage')} onPress={() => openTagMembers(tag)} />
    </Pressable>
  ),
);

/**
 * The row fills the height that the list gives it, and the handle stretches over all of that
 * height, to be easier to hit.
 */
const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(4),
    paddingLeft: scale(4),
    paddingRight: scale(16),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  handle: { width: 44, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
});
