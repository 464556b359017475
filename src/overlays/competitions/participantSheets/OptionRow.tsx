/*
 * Provides the rows that the participant sheets are built from: tappable options, switches and
 * blocks for other controls. `OptionList` draws those options that are both defined and offered to
 * the viewer, and each row tracks its own running action. The label and the divider are shared,
 * which keeps the kinds of row alike.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAsyncAction } from '~/components/forms';
import {
  Colors,
  type IconName,
  LoadingMark,
  scale,
  SvgIcon,
  SwitchBar,
  Text,
  Touchable,
} from '~/components/ui';

interface LabelProps {
  text: string;
  icon?: IconName;
  description?: string;
}

export interface Option extends LabelProps {
  /**
   * Colours the row red and changes nothing about how the action runs.
   */
  isDestructive?: boolean;
  /** Leads to a further page of the sheet. */
  hasSubOptions?: boolean;
  /** The row is busy until the returned promise resolves. */
  action: () => unknown;
}

/**
 * The texts take all the free width, which pushes a spinner, arrow or switch after them to the
 * right edge. The description keeps its note style whatever the colour.
 */
const Label = ({ text, icon, description, color }: LabelProps & { color: string }) => (
  <>
    <SvgIcon name={icon} size={20} color={color} />
    <View style={styles.texts}>
      <Text size={15} color={color}>
        {text}
      </Text>
      {description && <Text type="note">{description}</Text>}
    </View>
  </>
);

/**
 * `hasSubOptions` only draws the arrow; opening the further page is up to `action`. The busy state
 * belongs to this row, so the other rows do not show it.
 */
export const OptionRow = observer(({ isDestructive, hasSubOptions, action, ...label }: Option) => {
  const { isBusy, run } = useAsyncAction();
  const color = isDestructive ? Colors.RED : Colors.BLACK;
  return (
    <Touchable aria-busy={isBusy} onPress={() => run(action)} style={styles.row}>
      <Label {...label} color={color} />
      {isBusy && <LoadingMark size={24} isBlue />}
      {hasSubOptions && <SvgIcon name="ico-arrow-right" size={14} color={color} />}
    </Touchable>
  );
});

interface ListProps<Action extends string> {
  /** What the viewer is offered. The rows keep the order of `options`. */
  offered: readonly string[];
  /**
   * An action left out here is not shown, even if it is offered.
   */
  options: Partial<Record<Action, Option>>;
}

/**
 * With options `edit`, `remove` and `pay`, and `remove` and `edit` offered, the rows are edit,
 * then remove. The cast is needed because `Object.entries` types its keys as plain strings.
 */
export const OptionList = <Action extends string>({ offered, options }: ListProps<Action>) =>
  (Object.entries(options) as [Action, Option][])
    .filter(([action]) => offered.includes(action))
    .map(([action, option]) => <OptionRow key={action} {...option} />);

/**
 * Holds no state: the caller passes a new `isOn` after `action`. The row itself does not react to
 * taps, and the switch repeats the text as its own label for screen readers.
 */
export const SwitchOption = ({
  isOn,
  action,
  ...label
}: LabelProps & { isOn: boolean; action: () => void }) => (
  <View style={styles.row}>
    <Label {...label} color={isOn ? Colors.BLUE : Colors.BLACK} />
    <SwitchBar aria-label={label.text} isActive={isOn} onSwitch={action} />
  </View>
);

/** Any other control between the rows. */
export const OptionBlock = ({ children }: { children: ReactNode }) => (
  <View style={styles.block}>{children}</View>
);

/**
 * Spread into both styles below, so that rows and blocks are separated by the same line.
 */
const divider = { borderBottomWidth: 1, borderColor: Colors.WHITEGRAY };
const styles = StyleSheet.create({
  row: {
    ...divider,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(14),
    minHeight: scale(50),
    paddingVertical: scale(6),
    paddingHorizontal: scale(16),
  },
  texts: { flex: 1 },
  block: { ...divider, gap: scale(10), paddingVertical: scale(12), paddingHorizontal: scale(16) },
});
