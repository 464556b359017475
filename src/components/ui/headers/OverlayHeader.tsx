/*
 * Draws a header with a back button, a centred title and a row of buttons. Both sides report the
 * width of their content to `measure`, which stores the larger one in `sideWidth`; the template
 * reads that back as the minimum width of both sides. The back button calls the caller's handler
 * or else pops the navigation.
 */
import { actionBound, observable } from 'mobx';
import type { ReactNode } from 'react';
import {
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '../../base/BaseComponent';
import { SvgIcon } from '../artwork';
import { PageAnnouncement } from '../text/announce';
import { Text } from '../text/Text';
import { Touchable } from '../buttons/Touchable';
import { type HeaderButton, HeaderButtons } from './HeaderButtons';
import { TopSpace } from './TopSpace';

interface Props {
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitle?: string;
  subtitleStyle?: StyleProp<TextStyle>;
  buttons?: readonly (HeaderButton | null | undefined | false)[];
  /**
   * Without it the left side stays empty, but still gets the width of the right one.
   */
  showBackButton?: boolean;
  backIconColor?: string;
  /**
   * Shown beside the arrow, and read out in place of the translated general label.
   */
  backTitle?: string;
  /** Overrides the default action, which closes the top overlay. */
  onBack?: () => void;
  /**
   * The touchable covers the subtitle as well.
   */
  onTitlePress?: () => void;
  /**
   * Comes last in the block's style, so it can override the background, shadow and border.
   */
  style?: StyleProp<ViewStyle>;
  bottomBorder?: boolean;
  shadow?: boolean;
  hideTopSpace?: boolean;
  /**
   * Its view lies below the title row but inside the block, and so above the bottom border and
   * shadow.
   */
  renderBottom?: () => ReactNode;
}

/**
 * The limit is inclusive: a title of 20 characters keeps size 20, and one of 21 gets 16.
 */
const SHORT_TITLE = 20;

/** Longer titles use a smaller font. */
export const headerTitleSize = (title = '') => (title.length > SHORT_TITLE ? 16 : 20);

export class OverlayHeader extends BaseComponent<Props> {
  /** The width of the wider side. Both sides use it, so that the title is centred. */
  @observable accessor sideWidth = 0;

  /**
   * Runs for the left and the right content, in whichever order their layouts arrive. The measured
   * boxes shrink to their content; if they stretched to the side's minimum width, they would
   * report that instead.
   */
  @actionBound measure({ nativeEvent }: LayoutChangeEvent): void {
    // With 44 at the left and 88.4 at the right, both sides become 89 wide. The value never
    // shrinks, so the title does not move back when a button disappears. Rounding up keeps the
    // side from being narrower than its content.
    this.sideWidth = Math.max(this.sideWidth, Math.ceil(nativeEvent.layout.width));
  }

  /**
   * An arrow function, so that `this` survives when the touchable calls it as a plain handler.
   */
  readonly goBack = () => {
    // A handler replaces the pop entirely, so it must close the overlay itself if that is wanted.
    if (this.props.onBack) this.props.onBack();
    else void this.stores.services.navigation.pop();
  };

  override template(props: Props) {
    const { title = '', bottomBorder, shadow = true, hideTopSpace, renderBottom, style } = props;
    // A minimum rather than a fixed width: it is 0 until the first layout, and the content must
    // have room before that.
    const side = { minWidth: this.sideWidth };
    // A subtitle of nothing but spaces becomes empty here and gets no line of its own.
    const subtitle = props.subtitle?.trim();
    return (
      <View style={[styles.block, shadow && styles.shadow, bottomBorder && styles.rule, style]}>
        <PageAnnouncement title={title} />
        {!hideTopSpace && <TopSpace />}
        <View style={styles.row}>
          <View style={side}>
            <View style={styles.measured} onLayout={this.measure}>
              {props.showBackButton && this.renderBack()}
            </View>
          </View>
          <Touchable onPress={props.onTitlePress} style={styles.title}>
            <Text
              type="header"
              size={headerTitleSize(title)}
              align="center"
              numberOfLines={2}
              keepsSize
              role={title ? 'heading' : undefined}
              style={props.titleStyle}
            >
              {title}
            </Text>
            {subtitle ? (
              <Text type="note" align="center" numberOfLines={1} style={props.subtitleStyle}>
                {subtitle}
              </Text>
            ) : null}
          </Touchable>
          <View style={[side, styles.end]}>
            <View style={styles.measured} onLayout={this.measure}>
              <HeaderButtons buttons={props.buttons} />
            </View>
          </View>
        </View>
        {renderBottom?.()}
      </View>
    );
  }

  /**
   * The arrow stays a full touch target of at least 44 by 44 without a `backTitle`; with one, the
   * side grows and the title's space shrinks on both sides.
   */
  private renderBack() {
    const { backIconColor = Colors.BLACK, backTitle } = this.props;
    return (
      <Touchable aria-label={backTitle ?? i18n.s('kit:back')} onPress={this.goBack} style={styles.back}>
        <SvgIcon name="ico-long-left-arrow" size={20} color={backIconColor} />
        {backTitle && (
          <Text size={14} color={Colors.BLACKGRAY}>
            {backTitle}
          </Text>
        )}
      </Touchable>
    );
  }
}

const styles = StyleSheet.create({
  block: { zIndex: 1, backgroundColor: Colors.WHITE },
  shadow: { boxShadow: `0 2px ${scale(6)}px rgba(10, 32, 120, 0.08)` },
  rule: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: Math.max(verticalScale(48), 44),
    paddingHorizontal: scale(6),
  },
  measured: { flexDirection: 'row', alignSelf: 'flex-start' },
  end: { alignItems: 'flex-end' },
  title: { flex: 1, minHeight: 44, justifyContent: 'center', padding: scale(4) },
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    minWidth: 44,
    minHeight: 44,
  },
});
