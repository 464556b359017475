/*
 * Draws a wrapping row of tags, each an icon with its name beside it or, in the compact form, the
 * icon alone.
 */
import type { UserReviewTags } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SvgIcon, Text } from '~/components/ui';
import { UserReviewTagIcon, UserReviewTagsDescription } from '~/stores/playerReview';

/**
 * Of five tags the first three appear in the order given, and nothing marks that two were left
 * out.
 */
const MAX_SHOWN = 3;

const nameOf = (tag: UserReviewTags) => i18n.s(`common:${UserReviewTagsDescription[tag]}`);

interface Props {
  tags: readonly UserReviewTags[];
  /**
   * With the visible names gone, each name becomes the label of its icon, so that a screen reader
   * can still announce the tag.
   */
  iconOnly?: boolean;
}

/** The first three tags of an endorsement. */
export const EndorsementTagsIcon = ({ tags, iconOnly }: Props) => (
  <View style={[styles.row, iconOnly && styles.icons]}>
    {tags.slice(0, MAX_SHOWN).map((tag) => (
      <View key={tag} style={styles.tag}>
        <SvgIcon
          name={UserReviewTagIcon[tag]}
          size={16}
          color={Colors.BLUE}
          label={iconOnly ? nameOf(tag) : undefined}
        />
        {!iconOnly && <Text size={12}>{nameOf(tag)}</Text>}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: scale(12), rowGap: scale(4) },
  icons: { columnGap: scale(4) },
  tag: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
});
