/*
 * Slides a sheet up from the bottom of the screen, with a close button above it and a header over
 * the given content. The popup keeps no state: it hands `visible` to the layer, which runs the
 * transitions, so `onClose` must make the parent turn `visible` false. The header props travel
 * together to the built-in header, unless the caller passes a header of its own.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { isIphoneX, scale, verticalScale } from '~/common/scaling';
import { TransitionTypes } from '~/common/transitions';
import { SvgIcon } from '../artwork';
import { BackButton } from '../buttons/BackButton';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';
import { CloseAbove } from './CloseAbove';
import { Layer } from './Layer';

interface HeaderProps {
  /**
   * Also the dialog's accessibility label, even when a custom header replaces the built-in one. If
   * it is missing or empty, a translated general label stands in.
   */
  title?: string;
  /** The primary action in the header. */
  headerCta?: {
    /**
     * Drawn only if there is no icon. Beside an icon it serves as the accessibility label, so an
     * icon needs it too.
     */
    text?: string;
    icon?: IconName;
    iconStyle?: StyleProp<TextStyle>;
    action: () => void;
    disabled?: boolean;
  };
  /**
   * Drawn only without a `headerCta`, which takes the same place.
   */
  headerRight?: ReactNode;
  /** The sheet shows a sub-page, with a back button. */
  isShowSubType?: boolean;
  /**
   * Runs from the back button, which appears only with `isShowSubType`.
   */
  onBack?: () => void;
}

interface Props extends HeaderProps {
  visible: boolean;
  /**
   * Besides the close button, Escape in a browser calls this even if the sheet is not dismissible.
   */
  onClose: () => void;
  content: ReactNode;
  /**
   * Null and undefined both bring the built-in header; `false` leaves the sheet without one.
   */
  header?: ReactNode;
  /** A tap on the backdrop and the phone's back key close it too. */
  dismissible?: boolean;
}

/**
 * A sheet with arbitrary content. By default only its own buttons close it, so that a stray tap cannot
 * discard a half-filled form.
 */
export const BottomPopup = ({ visible, onClose, content, header, dismissible, ...headerProps }: Props) => (
  <Layer
    visible={visible}
    label={headerProps.title || i18n.s('kit:options')}
    onEscape={onClose}
    onBack={dismissible ? onClose : undefined}
    onTintPress={dismissible ? onClose : undefined}
    enter={TransitionTypes.SLIDE_IN_UP}
    leave={TransitionTypes.SLIDE_OUT_DOWN}
  >
    <View style={styles.place}>
      <CloseAbove color={Colors.DARKGRAY} onPress={onClose} />
      <View style={styles.sheet}>
        {header ?? <PopupHeader {...headerProps} />}
        {content}
      </View>
    </View>
  </Layer>
);

/**
 * The title takes all the width that the back button and the right side leave, and is cut off
 * after one line.
 */
const PopupHeader = ({ title, headerCta, headerRight, isShowSubType, onBack }: HeaderProps) => (
  <View style={styles.header}>
    {isShowSubType && <BackButton onPress={onBack} />}
    <Text type="section" numberOfLines={1} role="heading" style={styles.title}>
      {title}
    </Text>
    {headerCta ? <Cta {...headerCta} /> : headerRight}
  </View>
);

function Cta({ text, icon, iconStyle, action, disabled }: NonNullable<HeaderProps['headerCta']>) {
  // An SVG icon or a text gets its colour from here, so that a disabled action looks disabled in
  // both forms.
  const color = disabled ? Colors.GRAY : Colors.BLUE;
  return (
    <Touchable disabled={disabled} onPress={action} aria-label={text} style={styles.cta}>
      {icon ? (
        <SvgIcon name={icon} size={20} color={color} style={iconStyle} />
      ) : (
        <Text size={15} weight={700} color={color}>
          {text}
        </Text>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    flexShrink: 1,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    paddingBottom: isIphoneX() ? 15 : 0,
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(50),
    paddingHorizontal: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  title: { flex: 1 },
  cta: { minHeight: 44, justifyContent: 'center' },
});
