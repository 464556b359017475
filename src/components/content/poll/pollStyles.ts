import { StyleSheet } from 'react-native';
import { Colors, scale } from '~/components/ui';

/** Shared by the poll on a post, the poll editor and its preview. */
export const pollStyles = StyleSheet.create({
  list: { gap: scale(8) },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    overflow: 'hidden',
    borderWidth: scale(1.2),
    borderRadius: scale(12),
    borderColor: Colors.LIGHTERGRAY,
  },
  activeBox: { borderColor: Colors.BLUE },
  circle: {
    width: scale(22),
    height: scale(22),
    marginHorizontal: scale(10),
    borderWidth: scale(1.8),
    borderRadius: scale(11),
    borderColor: Colors.BLUE,
    backgroundColor: Colors.WHITE,
  },
  answer: { flex: 1, paddingVertical: scale(6), paddingRight: scale(6) },
  input: { flex: 1, width: 0, paddingHorizontal: 0, borderWidth: 0, boxShadow: 'none' },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: scale(6),
    padding: scale(4),
  },
});
