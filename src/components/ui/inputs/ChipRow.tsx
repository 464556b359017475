/*
 * Sets filter chips side by side in a `SideScroll`; the caller's `contentContainerStyle` is merged
 * after the row's own spacing, so it can override single values without losing the rest.
 */
import { type ScrollViewProps, StyleSheet } from 'react-native';
import { scale } from '~/common/scaling';
import { SideScroll } from '../layout/SideScroll';

type Props = Pick<ScrollViewProps, 'role' | 'contentContainerStyle' | 'children'>;

/** Filter chips in one line that scrolls sideways. */
export const ChipRow = ({ contentContainerStyle, ...rest }: Props) => (
  <SideScroll style={styles.scroller} contentContainerStyle={[styles.row, contentContainerStyle]} {...rest} />
);

/**
 * With both factors at 0, the scroller keeps the height of its chips in a column.
 */
const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 0 },
  row: { gap: scale(8), paddingHorizontal: scale(16), paddingVertical: scale(8) },
});
