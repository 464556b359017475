import type { MeetParticipantTag } from 'contract';
import { StyleSheet, View } from 'react-native';
import { textColorOn } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Text } from '~/components/ui';
import { tagColor, tagName } from '../displayTypes';

export const TagPills = ({ tags, centered }: { tags: readonly MeetParticipantTag[]; centered?: boolean }) =>
  tags.length > 0 && (
    <View style={[styles.pills, centered && styles.centered]}>
      {tags.map((tag) => (
        <View key={tag} style={[styles.pill, { backgroundColor: tagColor(tag) }]}>
          <Text size={10} weight={700} align="center" color={textColorOn(tagColor(tag))} keepsSize={centered}>
            {tagName(tag)}
          </Text>
        </View>
      ))}
    </View>
  );

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(3), maxWidth: '100%', marginTop: scale(3) },
  pill: { maxWidth: '100%', paddingVertical: scale(2), paddingHorizontal: scale(6), borderRadius: scale(10) },
  centered: { justifyContent: 'center' },
});
