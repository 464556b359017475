/*
 * Loads one member's attendance in a club and lists it under sticky month titles. The records are
 * grouped by month and flattened into rows, where a string is a title and an object becomes a
 * card. Titles and cards use the same timezone, so an activity cannot appear under a month that
 * differs from its own date.
 */
import type { ClubAttendanceRecord } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { LoaderPane, useLoader } from '~/components/loading';
import { BaseStyles, Colors, EmptyState, FlashList, Images, scale, Text } from '~/components/ui';
import stores from '~/stores';
import { byMonth } from '../byMonth';
import { memberName } from '../members/memberOrder';
import { GroupUserActivityCard } from './GroupUserActivityCard';
import type { MemberProps } from './GroupUserOverlayBasicInfo';

/** A month's title, or an activity. */
type Row = string | ClubAttendanceRecord;

/** A member's attendance, by the months of the club's community. */
export const GroupUserActivity = observer(({ group, groupUser }: MemberProps) => {
  const { userId } = groupUser;
  const loader = useLoader(userId, {
    load: () => stores.services.groups.groupUser.loadGroupUserAttendance(group.id, userId),
  });
  // Undefined when the club has no community; both the grouping and the cards then get no zone.
  const zone = group.community?.timezone;
  // Two activities in one month and one in the next give title, activity, activity, title,
  // activity, so the titles to stick are at 0 and 3. Until the loader has a value there are no
  // rows.
  const rows = byMonth(loader.value ?? [], ({ start_datetime }) => start_datetime, zone).flatMap(
    ({ title, items }): Row[] => [title, ...items],
  );
  const emptyTitle = i18n.s('GroupUserProfileOverlay:group_user_activity_empty_state', {
    name: memberName(groupUser),
  });
  // One branch serves loading, failure and a member without activities: LoaderPane gets the
  // loader, and its child is the empty state.
  if (!rows.length)
    return (
      <LoaderPane loader={loader}>
        {() => <EmptyState picture={Images.personRun()} title={emptyTitle} />}
      </LoaderPane>
    );
  // A record is keyed by its meet id, or by its competition id when it has no meet.
  return (
    <FlashList
      data={rows}
      keyExtractor={(row) => (typeof row === 'string' ? row : String(row.meet_id ?? row.competition_id))}
      getItemType={(row) => typeof row}
      stickyHeaderIndices={rows.flatMap((row, index) => (typeof row === 'string' ? [index] : []))}
      renderItem={({ item }) =>
        typeof item === 'string' ? (
          <Text type="groupLabel" role="heading" style={styles.month}>
            {item}
          </Text>
        ) : (
          <GroupUserActivityCard item={item} zone={zone} />
        )
      }
      contentContainerStyle={BaseStyles.pb36}
    />
  );
});

const styles = StyleSheet.create({
  month: {
    paddingHorizontal: scale(16),
    paddingTop: scale(16),
    paddingBottom: scale(6),
    backgroundColor: Colors.WHITE,
  },
});
