/*
 * Flattens days and their activities into one array of rows, where a string is a heading and an
 * object is an activity. Keys, item types and rendering all tell the two apart by that same type
 * check. The order of days and activities is taken as given.
 */
import type { FlashListProps } from '@shopify/flash-list';
import type { ClubActivityRecord } from 'contract';
import { useMemo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { formatPast, getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { FlashList, RowSkeleton, scale, Skeleton, Text } from '~/components/ui';
import { ActivitiesListActivityCardSharedComponent } from './ActivitiesListActivityCardSharedComponent';
import { type ActivitiesListContext, type ActivityDay, activityKey } from './activityFacts';

/** A day's heading, or an activity. */
type Row = string | ClubActivityRecord;

interface Props extends Omit<FlashListProps<Row>, 'data' | 'renderItem'> {
  activitiesByDays: readonly ActivityDay[];
  context: ActivitiesListContext;
  loadingMore?: boolean;
  cardStyle?: StyleProp<ViewStyle>;
}

/**
 * Headings use the date as their key and activities use "context:id", so the two kinds can't
 * collide. A day must appear only once in the input.
 */
const keyOf = (row: Row) => (typeof row === 'string' ? row : activityKey(row));
/**
 * FlashList recycles views within a type, so a heading isn't reused for a card.
 */
const typeOf = (row: Row) => (typeof row === 'string' ? 'day' : 'activity');

/** Meets and competitions under the headings of their days, as one virtualised list. */
export function ActivitiesList({ activitiesByDays, context, loadingMore, cardStyle: style, ...rest }: Props) {
  // A day with two activities becomes three rows. The memo depends on the array's identity, so a
  // caller must pass a new array to show a change.
  const rows = useMemo(
    () => activitiesByDays.flatMap(({ day, data }): Row[] => [day, ...data]),
    [activitiesByDays],
  );
  // A bare date parses as midnight UTC, so it is also formatted in UTC; a zone west of it would
  // show the day before. The footer follows the spread props so that the loading row wins over the
  // caller's footer.
  return (
    <FlashList
      data={rows}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={({ item }) =>
        typeof item === 'string' ? (
          <Text size={14} weight={800} role="heading" style={styles.day}>
            {capitalize(formatPast(getMoment(Date.parse(item), 'UTC'), 'day_format'))}
          </Text>
        ) : (
          <ActivitiesListActivityCardSharedComponent activity={item} context={context} cardStyle={style} />
        )
      }
      contentContainerStyle={styles.content}
      {...rest}
      ListFooterComponent={
        loadingMore ? (
          <Skeleton>
            <RowSkeleton />
          </Skeleton>
        ) : (
          rest.ListFooterComponent
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  day: { paddingHorizontal: scale(16), paddingTop: scale(10), paddingBottom: scale(8) },
  content: { paddingBottom: scale(100) },
});
