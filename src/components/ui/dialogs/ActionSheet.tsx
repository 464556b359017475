/*
 * Shows a sheet at the bottom of a Layer, with a header and a list of options. The caller owns all
 * the state: `visible` opens and closes the sheet, and the tint, the back action and the close
 * control merely call `onClose`. Pressing an option runs its own `action` and nothing else. The
 * list is a plain View while it is short and a ScrollView beyond that.
 */
import { Platform, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale, window } from '~/common/scaling';
import { SvgIcon } from '../artwork';
import { BaseStyles } from '../layout/BaseStyles';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';
import { selectedState } from '../buttons/selectedState';
import { CloseAbove } from './CloseAbove';
import { notFocusable } from './dialogFocus';
import { Layer } from './Layer';

export interface ActionSheetOption {
  /**
   * Falls back to `text`, so options that share a text need keys of their own.
   */
  key?: string;
  text: string;
  textColor?: string;
  icon?: IconName;
  /**
   * Follows `textColor` when left out, so colouring the text of an option colours its icon too.
   */
  iconColor?: string;
  iconSize?: number;
  description?: string;
  selected?: boolean;
  showArrow?: boolean;
  /**
   * Without it the row is no button: Touchable then renders an area that screen readers skip and
   * that only holds back presses.
   */
  action?: () => void;
}

interface Props {
  visible: boolean;
  onClose: () => void;
  title?: string;
  description?: string;
  /**
   * A text button at the end of the header. `isRegular` makes it smaller and lighter, 13 at weight
   * 500 in place of 15 at 700.
   */
  right?: { text: string; action: () => void; isRegular?: boolean };
  /**
   * On phones, going from 5 to 6 options while the sheet is open changes the list's component
   * type, so React mounts all rows anew.
   */
  options: readonly ActionSheetOption[];
}

/** With more options than this, the list scrolls. In a browser that is turned to landscape, hardly any fit. */
const IN_VIEW = Platform.OS === 'web' ? 0 : 5;

/** Choosing an option leaves the sheet open: the caller closes it. */
export function ActionSheet({ visible, onClose, title, description, right, options }: Props) {
  // Android keeps a screen reader's touch exploration from what is in a scroll view that is switched off.
  const List = options.length > IN_VIEW ? ScrollView : View;
  // `place` fills the Layer but takes no touches itself, so a tap above the sheet can reach what
  // lies behind. The inner Pressable has no press handler of its own here; it covers the sheet, so
  // that a tap between the rows does not fall through.
  return (
    <Layer visible={visible} label={title || i18n.s('kit:options')} onTintPress={onClose} onBack={onClose}>
      <View style={styles.place}>
        <CloseAbove color={Colors.BLACK} onPress={onClose} />
        <Pressable {...notFocusable} style={styles.sheet}>
          <View style={styles.header}>
            <View style={BaseStyles.flex1}>
              <Text type="section" numberOfLines={2} role="heading">
                {title}
              </Text>
              {description && (
                <Text type="note" numberOfLines={3}>
                  {description}
                </Text>
              )}
            </View>
            {right && (
              <Touchable onPress={right.action} style={styles.right}>
                <Text
                  size={right.isRegular ? 13 : 15}
                  weight={right.isRegular ? 500 : 700}
                  color={Colors.BLUE}
                >
                  {right.text}
                </Text>
              </Touchable>
            )}
          </View>
          <List>
            {options.map(({ key, ...option }) => (
              <Option key={key ?? option.text} {...option} />
            ))}
          </List>
        </Pressable>
      </View>
    </Layer>
  );
}

/**
 * The text column takes the free width, which pushes the check mark and the arrow to the right
 * edge. Both can show at once, the check mark first.
 */
const Option = ({
  text,
  textColor,
  icon,
  iconColor = textColor ?? Colors.BLACKGRAY,
  iconSize = 18,
  description,
  selected,
  showArrow,
  action,
}: ActionSheetOption) => (
  <Touchable onPress={action} style={styles.option} {...selectedState(selected)}>
    <SvgIcon name={icon} size={iconSize} color={iconColor} />
    <View style={BaseStyles.flex1}>
      <Text size={15} color={textColor}>
        {text}
      </Text>
      {description && <Text type="note">{description}</Text>}
    </View>
    {selected && <SvgIcon name="ico-checkmark" size={16} color={Colors.BLUE} />}
    {showArrow && <SvgIcon name="ico-arrow-right" size={16} color={Colors.BLACKGRAY} />}
  </Touchable>
);

/**
 * `maxHeight` keeps a strip free above the sheet; with a window of 800 and a `verticalScale(100)`
 * of 100, the sheet ends at 700. This bound is also what makes a long list scroll instead of
 * growing. It is computed once, when the module loads, so a later change of the window size does
 * not move it.
 */
const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    flexShrink: 1,
    maxHeight: window.height - verticalScale(100),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    paddingHorizontal: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(8),
    backgroundColor: Colors.WHITE,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: verticalScale(50),
    paddingVertical: verticalScale(8),
  },
  right: { minHeight: 44, justifyContent: 'center' },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(48),
    paddingVertical: scale(6),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
});
