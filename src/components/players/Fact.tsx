import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { scale } from '~/common/scaling';
import { Text, Touchable } from '~/components/ui';
import { DuprBadge } from './DuprBadge';

interface Props {
  label: string;
  value?: string;
  color?: string;
  onPress?: () => void;
  /** Replaces `value` with custom content. */
  children?: ReactNode;
}

/** A labelled value on a player's profile. Pressable values are blue. */
export const Fact = ({
  label,
  value,
  onPress,
  color = onPress ? Colors.BLUE : Colors.BLACK,
  children,
}: Props) => {
  const content = (
    <>
      {label === 'DUPR' ? (
        <DuprBadge />
      ) : (
        <Text size={11} color={Colors.DARKGRAY}>
          {label}
        </Text>
      )}
      {Boolean(value) && (
        <Text size={14} weight={800} color={color}>
          {value}
        </Text>
      )}
      {children}
    </>
  );
  return onPress ? <Touchable onPress={onPress}>{content}</Touchable> : <View>{content}</View>;
};

/** Facts side by side, with a thin line between them. */
export const Facts = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>
    {Children.toArray(children).map((fact, place) => (
      <View key={place} style={[styles.place, place > 0 && styles.next]}>
        {fact}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(12) },
  /** Sized to its text, so that "Upper intermediate" takes room from a short neighbor. */
  place: { flexGrow: 1, flexShrink: 1 },
  next: { paddingLeft: scale(12), borderLeftWidth: 1, borderLeftColor: Colors.LIGHTERGRAY },
});
