/*
 * Draws the top of an overlay: a row of controls, then a large title with its subtitle. Props
 * decide which parts appear, and the component keeps no state of its own. The back arrow and the
 * close button share one handler, which runs the caller's `onClose` or else pops the navigation
 * service. The close button joins a copy of the caller's buttons before the layout is chosen, so
 * it alone is enough to bring up the row.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '../../base/BaseComponent';
import { IconButton } from '../buttons/IconButton';
import { PageAnnouncement } from '../text/announce';
import { Text } from '../text/Text';
import { type HeaderButton, HeaderButtons } from './HeaderButtons';
import { TopSpace } from './TopSpace';

interface Props {
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitle?: string;
  subtitleStyle?: StyleProp<TextStyle>;
  buttons?: readonly HeaderButton[];
  showCloseButton?: boolean;
  showBackButton?: boolean;
  /**
   * Shown in the row and used as the arrow's accessibility label, which otherwise falls back to
   * `kit:back`.
   */
  backText?: string;
  /** Overrides the default action, which closes the top overlay. */
  onClose?: () => void;
  borderLess?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A large title below a row of buttons. */
export class OverlayLargeHeader extends BaseComponent<Props> {
  /**
   * Being an arrow property, it keeps `this` when passed on as a callback. `onClose` replaces the
   * pop, so a caller that passes it has to close the overlay itself.
   */
  readonly leave = () => {
    if (this.props.onClose) this.props.onClose();
    else void this.stores.services.navigation.pop();
  };

  override template(props: Props) {
    const { title, subtitle, showBackButton, showCloseButton, backText, borderLess } = props;
    // The array in the props belongs to the caller. Pushing into it would add one more close
    // button at each render.
    const buttons = [...(props.buttons ?? [])];
    if (showCloseButton)
      buttons.push({ icon: 'ico-cancel', label: i18n.s('common:close'), action: this.leave });
    // The subtitle is nested in the title's block, so it doesn't appear without a title.
    return (
      <View style={[styles.block, borderLess ? styles.open : styles.rule, props.style]}>
        <PageAnnouncement title={title} />
        <TopSpace />
        {(showBackButton || buttons.length > 0) && (
          <View style={styles.controls}>
            {showBackButton && (
              <IconButton
                icon="ico-long-left-arrow"
                label={backText ?? i18n.s('kit:back')}
                onPress={this.leave}
              />
            )}
            <Text size={14} color={Colors.DARKGRAY} numberOfLines={1} style={styles.backText}>
              {backText}
            </Text>
            <HeaderButtons buttons={buttons} iconSize={18} />
          </View>
        )}
        {title && (
          <View style={styles.words}>
            <Text type="largeTitle" role="heading" style={props.titleStyle}>
              {title}
            </Text>
            {subtitle && (
              <Text type="body" color={Colors.DARKGRAY} style={props.subtitleStyle}>
                {subtitle}
              </Text>
            )}
          </View>
        )}
      </View>
    );
  }
}

/**
 * `open` comes after `block` in the style array, so its bottom padding of 4 replaces the 12.
 * `backText` fills the row even when empty, which keeps the buttons at the far end.
 */
const styles = StyleSheet.create({
  block: { backgroundColor: Colors.WHITE, paddingBottom: verticalScale(12) },
  open: { paddingBottom: verticalScale(4) },
  rule: { borderBottomWidth: 1, borderBottomColor: Colors.WHITEGRAY },
  controls: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingHorizontal: scale(6) },
  backText: { flex: 1 },
  words: { paddingHorizontal: scale(16), paddingTop: verticalScale(4), gap: verticalScale(2) },
});
