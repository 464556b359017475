/*
 * Draws the club's avatar and name with the tags below, for display without any press handling. As
 * an observer it follows changes to the club's name, image and sport.
 */
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { BaseStyles, Card, Colors, scale, Text, verticalScale } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { GroupAvatar } from '../clubs/GroupAvatar';

interface Props {
  club: Group;
  /** The member tags that the activity is for, as labels. */
  tags: readonly string[];
  /**
   * Applied after the card's own style, so it can override the padding or the gap.
   */
  style?: StyleProp<ViewStyle>;
}

/** The club that hosts the meet or competition in the editor. */
export const HostingClub = observer(({ club, tags, style }: Props) => (
  <Card style={[styles.card, style]}>
    <GroupAvatar imageUrl={club.imageUrl} sportId={club.sportId} />
    <View style={BaseStyles.flex1}>
      <Text type="item" numberOfLines={2}>
        {club.name}
      </Text>
      <View style={styles.tags}>
        {tags.map((tag, index) => (
          <Text key={index} size={11} weight={700} numberOfLines={1} style={styles.tag}>
            {tag}
          </Text>
        ))}
      </View>
    </View>
  </Card>
));

/**
 * Tags wrap onto further lines, and a long one is cut at its maximum width instead of stretching
 * the card. `overflow: 'hidden'` is there because iOS doesn't clip a text's background to its
 * rounded corners otherwise.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(12) },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(4) },
  tag: {
    maxWidth: scale(160),
    marginTop: verticalScale(3),
    paddingHorizontal: scale(8),
    paddingVertical: scale(2),
    borderRadius: scale(10),
    overflow: 'hidden',
    backgroundColor: Colors.WHITEGRAY,
  },
});
