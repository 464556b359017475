import { ContentReaction } from 'contract';
import { type ComponentRef, createRef } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { BaseComponent } from '~/components/base';
import { Colors, scale, SvgIcon, Text } from '~/components/ui';
import { pointOf, ReactionBar } from './ReactionBar';
import { ReactionEmoji, reactionName } from './ReactionButton';
import { ReactionPicker } from './ReactionPicker';

interface Props {
  selected?: ContentReaction;
  /** Called without a reaction to remove the user's own. */
  setSelected: (reaction?: ContentReaction) => unknown;
  hideDescription?: boolean;
  showOuterCircleOnEmptyState?: boolean;
}

const ACTIONS = [{ name: 'activate' }, { name: 'longpress' }];
/** A long touch would open the browser's menu. */
const NO_CONTEXT_MENU = { onContextMenu: (event: { preventDefault(): void }) => event.preventDefault() };
/** Browsers must not scroll sideways or select text during a slide. */
const IN_BROWSERS = { touchAction: 'pan-y', userSelect: 'none', cursor: 'pointer' } as ViewStyle;

/** The reaction control of a post or comment. A tap toggles the default; a long press or Arrow Up opens the picker. */
export class Reaction extends BaseComponent<Props> {
  private readonly control = createRef<ComponentRef<typeof View>>();

  private readonly toggle = () =>
    this.props.setSelected(this.props.selected ? undefined : ContentReaction.Victory);

  private readonly picker = new ReactionPicker({
    measure: (report) => this.control.current?.measureInWindow((x, y) => report({ x, y })),
    onTap: this.toggle,
    onPick: (reaction) => this.props.setSelected(reaction),
  });

  private readonly onKeyDown = (event: { nativeEvent: { key: string }; preventDefault(): void }) => {
    const { key } = event.nativeEvent;
    if (!['Enter', ' ', 'ArrowUp'].includes(key)) return;
    event.preventDefault();
    if (key === 'ArrowUp') this.picker.show('open');
    else this.toggle();
  };

  override async destroy(): Promise<void> {
    this.picker.close();
  }

  override template({ selected, hideDescription, showOuterCircleOnEmptyState }: Props) {
    const { picker } = this;
    const name = selected ? reactionName(selected) : i18n.s('common:react');
    return (
      <View style={styles.anchor}>
        <View
          ref={this.control}
          accessible
          role="button"
          aria-label={name}
          accessibilityActions={ACTIONS}
          onAccessibilityAction={({ nativeEvent }) =>
            nativeEvent.actionName === 'activate' ? this.toggle() : picker.show('open')
          }
          onKeyDown={this.onKeyDown}
          {...NO_CONTEXT_MENU}
          onStartShouldSetResponder={() => true}
          onResponderGrant={(event) => picker.press(pointOf(event))}
          onResponderMove={(event) => picker.move(pointOf(event))}
          onResponderRelease={() => picker.release()}
          onResponderTerminationRequest={() => picker.phase === 'closed'}
          onResponderTerminate={() => picker.interrupt()}
          style={[styles.control, IN_BROWSERS]}
        >
          {selected ? (
            <ReactionEmoji reaction={selected} size={22} />
          ) : (
            <View style={showOuterCircleOnEmptyState && styles.circle}>
              <SvgIcon
                name="ico-victory"
                size={showOuterCircleOnEmptyState ? 15 : 22}
                color={Colors.DARKGRAY}
              />
            </View>
          )}
          {!hideDescription && <Text size={12}>{name}</Text>}
        </View>
        <ReactionBar picker={picker} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  anchor: { zIndex: 1 },
  control: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    minHeight: 44,
    paddingHorizontal: scale(10),
  },
  circle: { padding: scale(4), borderRadius: scale(14), backgroundColor: Colors.WHITEGRAY },
});
