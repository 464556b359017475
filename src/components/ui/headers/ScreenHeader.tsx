/*
 * Lays out a screen's top row: an optional back button, the title with its icon and subtitle, and
 * the action buttons. The length of the title picks one of two size sets, which the icon, title
 * and subtitle share so that they stay in proportion. Presses on the action buttons go straight to
 * the caller's callbacks, while the back button pops the navigation service.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '../../base/BaseComponent';
import { SvgIcon } from '../artwork';
import { BackButton } from '../buttons/BackButton';
import { IconButton } from '../buttons/IconButton';
import { PageAnnouncement } from '../text/announce';
import { Text } from '../text/Text';
import { TopSpace } from './TopSpace';

interface ScreenHeaderButton {
  /**
   * The React key of the button, so it must be unique within `buttons`.
   */
  key: string;
  icon: IconName;
  /** The icon's accessibility label. */
  label: string;
  iconColor?: string;
  action: () => void;
  /** Shows a badge for new items. */
  hasBadge?: boolean;
}

interface Props {
  title: string;
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Placed beside the title on the same line, before the subtitle.
   */
  titleComponent?: ReactNode;
  icon?: IconName;
  subtitle?: string;
  buttons?: readonly ScreenHeaderButton[];
  showBackButton?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Longer titles use a smaller font. */
const SHORT_TITLE = 16;

/** The header of a tab screen. */
export class ScreenHeader extends BaseComponent<Props> {
  /**
   * `void` drops the result of the pop, since nothing here waits for it.
   */
  readonly goBack = () => void this.stores.services.navigation.pop();

  /**
   * `buttons` defaults to an empty list so that it can be mapped without a check. What remains in
   * `props` includes `titleStyle` and `titleComponent`.
   */
  override template({ title, icon, subtitle, buttons = [], showBackButton, style, ...props }: Props) {
    // The limit itself still counts as short: 16 characters get a title of size 26 and an icon of
    // 32, while 17 get 18 and 20.
    const isLong = title.length > SHORT_TITLE;
    return (
      <View style={style}>
        <PageAnnouncement title={title} />
        <TopSpace extraSpace={4} />
        <View style={styles.row}>
          {showBackButton && <BackButton onPress={this.goBack} />}
          <View style={styles.words}>
            <View style={styles.firstLine}>
              <View style={styles.title}>
                <SvgIcon name={icon} size={isLong ? 20 : 32} />
                <Text
                  type="screenTitle"
                  size={isLong ? 18 : 26}
                  numberOfLines={1}
                  role="heading"
                  style={[styles.shrinks, props.titleStyle]}
                >
                  {title}
                </Text>
              </View>
              {props.titleComponent}
            </View>
            {subtitle && (
              <Text size={isLong ? 12 : 14} weight={500} color={Colors.DARKGRAY} numberOfLines={1}>
                {subtitle}
              </Text>
            )}
          </View>
          {buttons.map(({ key, icon: name, label, iconColor, action, hasBadge }) => (
            <IconButton key={key} icon={name} label={label} color={iconColor} onPress={action}>
              {hasBadge && <View style={styles.news} />}
            </IconButton>
          ))}
        </View>
      </View>
    );
  }
}

/**
 * `words` takes the width that the buttons leave. Inside it, `title` is capped at the full width
 * and its text may shrink, so a long title is cut to one line instead of pushing the buttons out.
 * The radius of `news` is half its side, which makes the badge a circle.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(44),
    paddingLeft: scale(16),
    paddingRight: scale(6),
  },
  words: { flex: 1 },
  /** The content beside the title wraps below it when both don't fit. */
  firstLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: scale(8) },
  title: { flexDirection: 'row', alignItems: 'center', gap: scale(8), maxWidth: '100%' },
  /** The horn of a final "ư" extends beyond the glyph's box. */
  shrinks: { flexShrink: 1, paddingRight: scale(6) },
  news: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: scale(8),
    height: scale(8),
    borderRadius: scale(4),
    backgroundColor: Colors.RED,
  },
});
