/*
 * Draws a title between a left and a right item, below the space at the top of the window. The
 * items are plain descriptions that one helper turns into an icon or a text, and the bar itself
 * keeps no state. Loading can replace the title or the right item separately, and a custom
 * component can replace the whole right side.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { Images, SvgIcon } from '../artwork';
import { Image } from '../images/Image';
import { PageAnnouncement } from '../text/announce';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';
import { headerTitleSize } from './OverlayHeader';
import { TopSpace } from './TopSpace';

interface Item {
  /**
   * On the right it also decides the default text colour: blue with a handler, gray without.
   */
  onPress?: () => void;
  icon?: IconName;
  /**
   * Colours the icon only; `textColor` has no effect on it.
   */
  iconColor?: string;
  /**
   * Ignored if there is an icon.
   */
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  textColor?: string;
  /**
   * Goes to the touchable around the icon or text, after the default side style, so it can
   * override that.
   */
  style?: StyleProp<ViewStyle>;
  /** The icon's accessibility label. */
  label?: string;
}

interface Props {
  /**
   * Without a left item an empty touchable still keeps its minimum width, which holds the title in
   * place.
   */
  left?: Item & { iconStyle?: StyleProp<TextStyle> };
  /**
   * A `component` makes all other fields of the right item void, since it replaces the touchable
   * too.
   */
  right?: Item & { icRightStyle?: StyleProp<TextStyle>; isLoading?: boolean; component?: ReactNode };
  /**
   * Passed to the page announcement even while the loader hides it. Up to 20 characters are drawn
   * at size 20, longer titles at 16.
   */
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Lies inside the title's touchable, so a tap on it runs `titleAction` too.
   */
  subtitle?: ReactNode;
  titleAction?: () => void;
  /**
   * Swaps the title and subtitle for the loader, and there is no `titleAction` to press meanwhile.
   */
  isLoading?: boolean;
  /**
   * Fills the top space. The bar paints white over it, unless `containerStyle` sets another
   * background.
   */
  backgroundColor?: string;
  containerStyle?: StyleProp<ViewStyle>;
  shadowless?: boolean;
}

/**
 * One element, created when the module loads and shared by the middle and the right side of every
 * header.
 */
const loader = (
  <Image source={Images.loader()} loadingDisabled style={{ width: scale(24), height: scale(24) }} />
);

/** A bar with one item at each side of its title. */
export const Header = ({
  left,
  right,
  title,
  titleStyle,
  subtitle,
  titleAction,
  isLoading,
  backgroundColor,
  containerStyle,
  shadowless,
}: Props) => (
  <View style={{ backgroundColor }}>
    <PageAnnouncement title={title} />
    <TopSpace color={backgroundColor} />
    <View style={[styles.bar, !shadowless && styles.shadow, containerStyle]}>
      <Touchable onPress={left?.onPress} aria-label={left?.label} style={[styles.side, left?.style]}>
        {left && itemContent(left, left.iconStyle, left.textColor)}
      </Touchable>
      {isLoading ? (
        <View style={styles.middle}>{loader}</View>
      ) : (
        <Touchable onPress={titleAction} style={styles.middle}>
          <Text
            type="header"
            size={headerTitleSize(title)}
            align="center"
            numberOfLines={2}
            keepsSize
            role="heading"
            aria-level={1}
            style={titleStyle}
          >
            {title}
          </Text>
          {subtitle}
        </Touchable>
      )}
      {right?.component ?? (
        <Touchable
          onPress={right?.onPress}
          aria-label={right?.label}
          style={[styles.side, styles.right, right?.style]}
        >
          {right?.isLoading
            ? loader
            : right &&
              itemContent(
                right,
                right.icRightStyle,
                right.textColor ?? (right.onPress ? Colors.BLUE : Colors.GRAY),
              )}
        </Touchable>
      )}
    </View>
  </View>
);

/**
 * An item with both an icon and a text shows the icon alone. The icon's style is a separate
 * argument because the left and the right item keep it under different names.
 */
const itemContent = (item: Item, iconStyle: StyleProp<TextStyle>, textColor?: string) =>
  item.icon ? (
    <SvgIcon name={item.icon} size={20} color={item.iconColor} style={iconStyle} />
  ) : (
    <Text size={15} weight={700} color={textColor} keepsSize style={item.textStyle}>
      {item.text}
    </Text>
  );

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(48),
    paddingHorizontal: scale(6),
    backgroundColor: Colors.WHITE,
  },
  /** The offset equals the blur, or a line would show above the bar. */
  shadow: { boxShadow: `0 ${scale(4)}px ${scale(4)}px rgba(10, 32, 120, 0.1)` },
  side: { minWidth: scale(50), minHeight: 44, justifyContent: 'center', paddingHorizontal: scale(10) },
  right: { alignItems: 'flex-end' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
