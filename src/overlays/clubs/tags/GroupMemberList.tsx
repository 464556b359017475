/*
 * Lists a club's members in rows of faces so that an admin can give one of them a tag. Members are
 * sorted first, then narrowed by the search field, then cut into rows of FACES_PER_ROW. Pressing a
 * face runs tagMember, which asks for an end date and calls onTagged only after a successful save.
 * Those who already hold the tag stay in the list, dimmed and not pressable, with their end date
 * if there is one.
 */
import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import {
  BaseStyles,
  Colors,
  EmptyState,
  FlashList,
  Images,
  scale,
  SearchField,
  SvgIcon,
  Tappable,
  Text,
} from '~/components/ui';
import type { Group, GroupTag, GroupUser } from '~/stores/groups';
import { searchMembers, sortByName } from '../members/memberOrder';
import { FaceNote, FaceRow, FACES_PER_ROW, FaceTile } from '../shared/FaceTile';
import { expiryNote, tagHolder, tagMember } from './tagExpiry';

export type SortMethod = 'Abc' | 'LastActive' | 'Expiration';

/** Earliest first; those without a time follow by name. */
export function sortForTagging(
  members: readonly GroupUser[],
  tag: GroupTag,
  method: SortMethod,
): GroupUser[] {
  // Sorting by name first matters: toSorted is stable, so members with equal times keep this
  // order.
  const byName = sortByName(members);
  if (method === 'Abc') return byName;
  const expiries = new Map(tag.users.map(({ userId, expiredAt }) => [userId, expiredAt]));
  // `||` also turns a time of 0 or null into the largest number. With ends of 200 for Ann, none
  // for Bob and 100 for Cy, 'Expiration' gives Cy, Ann, Bob.
  const timeOf = ({ userId, user }: GroupUser) =>
    (method === 'Expiration' ? expiries.get(userId) : user?.lastSeen) || Number.MAX_SAFE_INTEGER;
  return byName.toSorted((a, b) => timeOf(a) - timeOf(b));
}

interface Props {
  group: Group;
  tag: GroupTag;
  onTagged: () => void;
}

/**
 * An observer of its own, so a change in the tag's holders can redraw single tiles without waiting
 * for the list.
 */
const Candidate = observer(({ tag, userId, onTagged }: Omit<Props, 'group'> & { userId: number }) => {
  const expiry = expiryNote(tag, userId);
  return (
    <FaceTile
      userId={userId}
      disabled={Boolean(tagHolder(tag, userId))}
      onPress={() => tagMember(tag, userId, onTagged)}
    >
      {expiry && <FaceNote {...expiry} />}
    </FaceTile>
  );
});

/** The club's members, to give one of them a tag. */
export const GroupMemberList = observer(({ group, tag, onTagged }: Props) => {
  const [keyword, setKeyword] = useState('');
  // Names come first on opening. The first press on the control moves to 'LastActive', and later
  // presses switch between that and 'Expiration'.
  const [method, setMethod] = useState<SortMethod>('Abc');
  // The computed keeps the sorted list while the user types, and sorts again when the members, the
  // tag's holders or the method change. The count in the header is taken from it, before the
  // search.
  const members = useMemo(
    () => computed(() => sortForTagging(group.members, tag, method)),
    [group, tag, method],
  ).get();
  return (
    <>
      <View style={styles.controls}>
        <SearchField value={keyword} onChange={setKeyword} />
        <View style={styles.line}>
          <Text type="note" weight={700} style={BaseStyles.flex1}>
            {i18n.s('GroupTagMemberList:list_header_left_label', { x: members.length })}
          </Text>
          <Tappable
            style={styles.line}
            onPress={() => setMethod(method === 'LastActive' ? 'Expiration' : 'LastActive')}
          >
            <Text type="note" weight={700}>
              {i18n.s('GroupTagMemberList:list_header_right_label', {
                x: i18n.s(`GroupTagMemberList:SortMethod:${method}`),
              })}
            </Text>
            <SvgIcon name="ico-polygon-down" size={10} color={Colors.DARKGRAY} />
          </Tappable>
        </View>
      </View>
      <FlashList
        data={chunk(searchMembers(members, keyword), FACES_PER_ROW)}
        keyExtractor={(row) => String(row[0]!.userId)}
        renderItem={({ item }) => (
          <FaceRow items={item}>
            {({ userId }) => <Candidate tag={tag} userId={userId} onTagged={onTagged} />}
          </FaceRow>
        )}
        ListEmptyComponent={<EmptyState picture={Images.noResults()} title={i18n.s('groups:no_members')} />}
        automaticallyAdjustKeyboardInsets={Platform.OS === 'ios'}
        contentContainerStyle={BaseStyles.pb36}
      />
    </>
  );
});

const styles = StyleSheet.create({
  controls: { paddingHorizontal: scale(16), paddingTop: scale(12) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(4), minHeight: scale(36) },
});
