/*
 * Shows the audience of a meet as a small icon with a text made from the gender and the age group.
 */
import type { MeetAgeGroup, MeetGender } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Colors, scale, SvgIcon, Text } from '~/components/ui';
import { audienceText } from '../details/audienceText';

interface Props {
  gender: MeetGender | null;
  ageGroup: MeetAgeGroup | null;
}

/** Whom a meet is for, on its cards. Nothing if it is for everybody. */
export function AudienceLine(audience: Props) {
  const text = audienceText(audience);
  // Without a text the icon goes too, so the card keeps no empty line.
  if (!text) return null;
  return (
    <View style={styles.line}>
      <SvgIcon name="ico-ball-boy" size={11} color={Colors.GRAY} />
      <Text type="note" numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

/**
 * Shrinking lets a long text be cut off beside the icon.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  text: { flexShrink: 1 },
});
