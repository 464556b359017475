/*
 * Narrows a club's active tags to those an activity names and draws them as a wrapping row of
 * chips. A long list starts cut short, and a last chip, styled like the others, switches between
 * the short and the full list. That choice is local state, so it is gone once the component
 * unmounts.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import type { Group } from '~/stores/groups';

interface Props {
  club: Group;
  /** The `groupTagId` of each tag that the activity is limited to. */
  tagIds: readonly string[];
  /** Adds the number of members to each tag. */
  hasCounts?: boolean;
  chipColor?: string;
}

const FEW = 2;

/** The member tags that an activity is limited to, as far as the user may see them. */
export const ClubTags = observer(({ club, tagIds, hasCounts, chipColor = Colors.WHITE }: Props) => {
  const [isCollapse, setCollapse] = useState(true);
  // The order is that of `activeTags`, not of `tagIds`. An id without an active tag is dropped
  // silently.
  const tags = club.activeTags.filter(({ groupTagId }) => tagIds.includes(groupTagId));
  const chip = [styles.chip, { backgroundColor: chipColor }];
  // Must stay below `useState`, because hooks have to run in the same order on each render.
  if (!tags.length) return null;
  const hasMore = tags.length > FEW;
  // Two tags show without a toggle. With five, two show beside "+3", and a press shows all five
  // beside an arrow.
  const shown = hasMore && isCollapse ? tags.slice(0, FEW) : tags;
  return (
    <View style={styles.row}>
      {shown.map(({ id, tag, usersCount }) => (
        <View key={id} style={chip}>
          <Text size={11} numberOfLines={1}>
            {hasCounts ? `${tag} • ${usersCount}` : tag}
          </Text>
        </View>
      ))}
      {hasMore && (
        <Touchable
          aria-expanded={!isCollapse}
          aria-label={i18n.s('common:see_more')}
          onPress={() => setCollapse(!isCollapse)}
          style={chip}
        >
          {isCollapse ? (
            <Text size={11} weight={700} color={Colors.BLUE}>
              +{tags.length - FEW}
            </Text>
          ) : (
            <SvgIcon name="ico-arrow-up" size={12} color={Colors.BLUE} />
          )}
        </Touchable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    width: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: scale(6),
    marginTop: verticalScale(8),
  },
  chip: {
    maxWidth: '100%',
    minHeight: scale(22),
    justifyContent: 'center',
    paddingHorizontal: scale(9),
    borderRadius: scale(12),
  },
});
