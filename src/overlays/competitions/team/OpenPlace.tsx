import { StyleSheet, View } from 'react-native';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';

interface Props {
  /** Without it the place is only drawn. */
  action?: { label: string; onPress: () => void };
  /** The team is complete without it. */
  isOptional?: boolean;
}

const SIZE = 56;

export function OpenPlace({ action, isOptional }: Props) {
  if (!action) return <View style={styles.disc} />;
  return (
    <Touchable onPress={action.onPress} style={styles.place}>
      <View style={[styles.disc, !isOptional && styles.needed]}>
        <SvgIcon name="ico-plus" size={18} color={isOptional ? Colors.DARKGRAY : Colors.BLUE} />
      </View>
      <Text size={12} weight={700} align="center">
        {action.label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', gap: scale(4) },
  disc: {
    width: scale(SIZE),
    height: scale(SIZE),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(SIZE / 2),
    borderWidth: scale(1.5),
    borderStyle: 'dashed',
    borderColor: Colors.GRAY,
  },
  needed: { borderColor: Colors.BLUE },
});
