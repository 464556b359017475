import type { MeetParticipantTag } from 'contract';
import { StyleSheet, View } from 'react-native';
import { scale } from '~/common/scaling';
import { StatusPill } from '~/components/ui';
import { tagColor, tagName } from '../displayTypes';

export const TagPills = ({ tags, centered }: { tags: readonly MeetParticipantTag[]; centered?: boolean }) =>
  tags.length > 0 && (
    <View style={[styles.pills, centered && styles.centered]}>
      {tags.map((tag) => (
        <StatusPill key={tag} label={tagName(tag)} color={tagColor(tag)} />
      ))}
    </View>
  );

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(3), maxWidth: '100%', marginTop: scale(3) },
  centered: { justifyContent: 'center' },
});
