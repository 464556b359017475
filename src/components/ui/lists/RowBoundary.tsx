/*
 * Wraps a single row or tile in an error boundary that shows a short note instead. `FlashList` and
 * `TileGrid` put one around each item, so a failure costs only that item's place.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { ErrorBoundary } from '../layout/ErrorBoundary';
import { Text } from '../text/Text';

/**
 * Uses nothing from the item, so the data that broke the row cannot break its replacement.
 */
const BrokenRow = () => (
  <Text type="note" color={Colors.DARKGRAY} align="center" style={styles.text}>
    {i18n.s('kit:broken_row')}
  </Text>
);

/** Keeps a row that throws during render from taking its list with it. */
export const RowBoundary = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary fallback={<BrokenRow />}>{children}</ErrorBoundary>
);

const styles = StyleSheet.create({ text: { paddingHorizontal: scale(16), paddingVertical: scale(10) } });
