import { StyleSheet } from 'react-native';
import { Colors, fontScale, scale } from '~/components/ui';
import { face } from '~/components/ui/text/typeface';

const LINE = fontScale(19);
const FINGER = 44;

export const fieldStyles = StyleSheet.create({
  words: {
    paddingVertical: Math.max(scale(6), (FINGER - LINE) / 2),
    paddingHorizontal: 0,
    color: Colors.BLACK,
    fontFamily: face(500),
    fontSize: fontScale(14),
    lineHeight: LINE,
  },
  box: { maxHeight: scale(120) },
  /** No bolder than the rest: the field and what shows in it must break their lines alike. */
  mention: { color: Colors.BLUE },
});
