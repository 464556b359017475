/*
 * Feeds the rows of the members model to one virtualised list and keeps the filter chips in view
 * while scrolling. The model lives as long as the component, and its filter watcher runs from
 * mount to unmount.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { Platform } from 'react-native';
import { BaseStyles, FlashList } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { ClubMembers, type MembersRow } from './ClubMembers';
import { MembersListRow } from './MembersListRow';

const keyOf = ({ key }: MembersRow) => key;
/**
 * Lets the list reuse a row's view only for another row of the same type.
 */
const typeOf = ({ type }: MembersRow) => type;

/** The admins, the filters and the members of a club, as one virtualised list. */
export const GroupProfileMembersComponent = observer(({ group }: { group: Group }) => {
  const [model] = useState(() => new ClubMembers(group));
  // The effect returns the disposer, so unmounting stops the watcher.
  useEffect(() => model.watchFilter(), [model]);
  const { rows } = model;
  // The place moves with the number of admin rows: with one such row the chips are at index 3,
  // after a title, the faces and a second title. It is -1 when there are no chips.
  const filters = rows.findIndex(({ type }) => type === 'filters');
  // Keeps the same array until the index changes, so other renders do not hand the list a new
  // value.
  const sticky = useMemo(() => (filters < 0 ? [] : [filters]), [filters]);
  return (
    <FlashList
      data={rows}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={({ item }) => <MembersListRow model={model} row={item} />}
      stickyHeaderIndices={sticky}
      maxItemsInRecyclePool={2}
      automaticallyAdjustKeyboardInsets={Platform.OS === 'ios'}
      contentContainerStyle={BaseStyles.pb96}
    />
  );
});
