import { StyleSheet } from 'react-native';
import { fieldFontScale } from '~/common/scaling';
import { Colors, scale } from '~/components/ui';
import { face } from '~/components/ui/text/typeface';

const SIZE = fieldFontScale(14);
const LINE = SIZE * 1.36;
const FINGER = 44;

export const fieldStyles = StyleSheet.create({
  words: {
    paddingVertical: Math.max(scale(6), (FINGER - LINE) / 2),
    paddingHorizontal: 0,
    color: Colors.BLACK,
    fontFamily: face(500),
    fontSize: SIZE,
    lineHeight: LINE,
  },
  box: { maxHeight: scale(120) },
  /** Not bold: the field and its styled copy must wrap at the same places. */
  mention: { color: Colors.BLUE },
});
