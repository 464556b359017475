import { StyleSheet } from 'react-native';
import { Colors, fontScale, scale } from '~/components/ui';
import { face } from '~/components/ui/typeface';

export const fieldStyles = StyleSheet.create({
  words: {
    padding: 0,
    color: Colors.BLACK,
    fontFamily: face(500),
    fontSize: fontScale(14),
    lineHeight: fontScale(19),
  },
  box: { maxHeight: scale(120) },
  /** No bolder than the rest: the field and what shows in it must break their lines alike. */
  mention: { color: Colors.BLUE },
});
