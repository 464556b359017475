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
  /** Not bold: the field and its styled copy must wrap at the same places. */
  mention: { color: Colors.BLUE },
});
