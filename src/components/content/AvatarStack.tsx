import { StyleSheet, View } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text } from '~/components/ui';

interface Props {
  ids: readonly number[];
  size?: number;
  suffixText?: string;
}

const MOST_SHOWN = 3;

/** Up to three overlapping avatars and the count of the others. Presses go to the control that holds it. */
export function AvatarStack({ ids, size = 24, suffixText }: Props) {
  const hidden = ids.length - MOST_SHOWN;
  return (
    <View style={styles.row}>
      <View aria-hidden style={styles.row}>
        {ids.slice(0, MOST_SHOWN).map((id, index) => (
          <PlayerAvatar
            key={id}
            userId={id}
            size={size}
            disabled
            style={[styles.rim, index > 0 && styles.overlap]}
          />
        ))}
        {hidden > 0 && (
          <View style={[styles.rim, styles.count, { minWidth: scale(size + 3), height: scale(size + 3) }]}>
            <Text size={size * 0.42} weight={700} color={Colors.BLUE}>
              +{hidden}
            </Text>
          </View>
        )}
      </View>
      {suffixText && (
        <Text size={12} numberOfLines={1} style={styles.suffix}>
          {suffixText}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  rim: { borderWidth: scale(1.5), borderRadius: scale(40), borderColor: Colors.WHITE },
  overlap: { marginLeft: scale(-10) },
  count: {
    alignItems: 'center',
    justifyContent: 'center',
    marginLeft: scale(-8),
    paddingHorizontal: scale(2),
    backgroundColor: Colors.PALEBLUE,
  },
  suffix: { marginLeft: scale(6) },
});
