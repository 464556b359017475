import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { motion } from '~/common/transitions';
import { Colors, scale, SideScroll, SvgIcon, Tappable, Text } from '~/components/ui';
import { selectedState } from '~/components/ui/buttons/selectedState';
import type { ToolbarAction } from './toolbarActions';

interface Props {
  primaryActions: readonly ToolbarAction[];
  secondaryActions: readonly ToolbarAction[];
}

const SLIDE = 200;
const SLIDE_DISTANCE = scale(60);

const slide = (progress: Animated.Value, toValue: number) =>
  Animated.timing(progress, {
    toValue,
    duration: motion.isReduced ? 0 : SLIDE,
    useNativeDriver: Platform.OS !== 'web',
  });

/** The editor's row of actions. Its first button slides between the formatting set and the attachment set. */
export function RichEditorToolbar({ primaryActions, secondaryActions }: Props) {
  const [isSecondary, setSecondary] = useState(false);
  const [progress] = useState(() => new Animated.Value(0));
  // oxlint-disable-next-line react/exhaustive-deps -- each set slides in once its buttons are mounted
  useEffect(() => slide(progress, 1).start(), [progress, isSecondary]);
  const switchSets = () => slide(progress, 0).start(({ finished }) => finished && setSecondary(!isSecondary));
  return (
    <SideScroll
      bounces={false}
      keyboardShouldPersistTaps="always"
      style={styles.bar}
      contentContainerStyle={styles.row}
    >
      <ActionButton
        icon="ico-attachment"
        text={i18n.s('common:attachment')}
        isSelected={isSecondary}
        run={switchSets}
      />
      {(isSecondary ? secondaryActions : primaryActions).map(({ key, ...action }, index) => {
        const translateX = progress.interpolate({
          inputRange: [0, 1],
          outputRange: [-SLIDE_DISTANCE * (index + 1), 0],
        });
        return (
          <Animated.View key={key} style={{ opacity: progress, transform: [{ translateX }] }}>
            <ActionButton {...action} />
          </Animated.View>
        );
      })}
    </SideScroll>
  );
}

function ActionButton({ icon, text, isSelected, run }: Omit<ToolbarAction, 'key'>) {
  const color = isSelected ? Colors.WHITE : Colors.BLACK;
  return (
    <Tappable
      {...(isSelected !== undefined && selectedState(isSelected))}
      onPress={run}
      style={[styles.pill, isSelected && styles.selected]}
    >
      <SvgIcon name={icon} size={18} color={color} />
      <Text size={12} color={color}>
        {text}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0, borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  row: { gap: scale(8), padding: scale(9) },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    height: scale(32),
    paddingHorizontal: scale(14),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITEGRAY,
  },
  selected: { backgroundColor: Colors.BLUE },
});
