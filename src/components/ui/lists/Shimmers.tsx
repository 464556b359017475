/*
 * Builds loading placeholders from plain views inside a `Skeleton`, which supplies the moving
 * light and the accessibility role. The bar and the circle are layouts of a single block, handed
 * to `CustomShimmer`; the three text lines draw their own views. The bar and the circle scale the
 * sizes they are given, whereas `CustomShimmer` uses its layout as it is, so its callers must
 * scale beforehand.
 */
import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Skeleton } from './Skeleton';

interface BlockProps {
  /** In design units; defaults to the full width. */
  width?: number;
  /**
   * Scaled vertically, unlike the width. Half of it becomes the corner radius, so the default of 8
   * gives round ends with a radius of 4 before scaling.
   */
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** A placeholder bar for loading text. */
export const BlockShimmer = ({ width, height = 8, style }: BlockProps) => (
  <CustomShimmer
    style={style}
    layout={[
      {
        key: 'bar',
        width: width ? scale(width) : '100%',
        height: verticalScale(height),
        borderRadius: verticalScale(height / 2),
      },
    ]}
  />
);

/** A placeholder circle for a loading picture. */
export const CircleShimmer = ({ size, style }: { size: number; style?: StyleProp<ViewStyle> }) => (
  <CustomShimmer
    style={style}
    layout={[{ key: 'disc', width: scale(size), height: scale(size), borderRadius: scale(size / 2) }]}
  />
);

/** In screen points. */
interface Block extends Pick<
  ViewStyle,
  'margin' | 'marginTop' | 'marginBottom' | 'marginLeft' | 'marginRight' | 'borderRadius'
> {
  /**
   * Must be unique within a layout; it is removed before the rest of the block is used as a style.
   */
  key: string;
  /**
   * Percentages are allowed too: a bar without a width passes "100%".
   */
  width: DimensionValue;
  height: DimensionValue;
}

/** Any shape made of blocks. */
export const CustomShimmer = ({
  layout,
  style,
}: {
  layout: readonly Block[];
  style?: StyleProp<ViewStyle>;
}) => (
  <Skeleton style={[styles.start, style]}>
    {layout.map(({ key, ...block }) => (
      <View key={key} style={[styles.block, block]} />
    ))}
  </Skeleton>
);

/** Three lines of a text that is still loading. */
export const BasicLoading = ({
  color = Colors.LIGHTGRAY,
  style,
}: {
  /**
   * Colours the three lines only, not the area behind them.
   */
  color?: string;
  style?: StyleProp<ViewStyle>;
}) => (
  <Skeleton style={[styles.fill, style]}>
    {[200, 100, 50].map((width) => (
      <View key={width} style={[styles.line, { width: scale(width), backgroundColor: color }]} />
    ))}
  </Skeleton>
);

/**
 * `start` stops blocks from stretching across the placeholder. A block's own values come after
 * `block` in the style array and so win over it. Before scaling, each line takes 22 units, 14 of
 * height and 4 of margin on either side, and three lines take 66.
 */
const styles = StyleSheet.create({
  start: { alignItems: 'flex-start' },
  fill: { flex: 1 },
  block: { backgroundColor: Colors.WHITEGRAY },
  line: { height: verticalScale(14), marginVertical: verticalScale(4), borderRadius: verticalScale(7) },
});
