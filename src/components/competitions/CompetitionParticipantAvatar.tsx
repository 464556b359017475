import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { CompetitionParticipant } from '~/stores/competitions';

interface Props {
  participant: CompetitionParticipant | null | undefined;
  size?: number;
  isSelected?: boolean;
  /** A reserved spot ignores it. */
  onPress?: () => void;
  includeName?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

function nameOf({ referenceId, reference, externalReference }: CompetitionParticipant): string {
  if (referenceId === null) return externalReference?.name ?? '';
  return referenceId === stores.states.user.userId ? i18n.s('common:you_') : (reference?.name ?? '');
}

/** A participant's photo, or a lock for a reserved spot, even one that is linked to a user. */
export const CompetitionParticipantAvatar = observer((props: Props) => {
  const { participant, size = 36, isSelected, onPress, includeName, containerStyle, style, children } = props;
  if (!participant) return null;
  const player = participant.isUser ? participant.reference : null;
  const disc = <PlayerAvatar player={player} size={size} disabled imageStyle={isSelected && styles.ring} />;
  return (
    <View style={[styles.box, { maxWidth: scale(size * 1.8) }, containerStyle, style]}>
      {player && onPress ? (
        <Touchable aria-label={player.name} onPress={onPress}>
          {disc}
        </Touchable>
      ) : (
        disc
      )}
      {includeName && (
        <Text size={11} align="center" numberOfLines={2} color={isSelected ? Colors.BLUE : Colors.BLACK}>
          {nameOf(participant)}
        </Text>
      )}
      {children}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: scale(4) },
  ring: { borderWidth: scale(2), borderColor: Colors.BLUE },
});
