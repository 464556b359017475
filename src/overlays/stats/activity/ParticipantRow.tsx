/*
 * Draws one participant with an avatar, name and optional details, and leaves the end of the row
 * to the caller. It holds no state: the props decide which parts appear, and as an observer it
 * follows changes to the participant's observable name.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PlaceColors } from '~/common/colors';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import type { Participant } from './ActivityStats';
import { ParticipantAvatar } from './ParticipantAvatar';

interface Props {
  /**
   * May be undefined when the ID isn't among the loaded participants; the row then has no name.
   */
  participant: Participant | undefined;
  /** Null keeps the column but leaves it empty. */
  place?: number | null;
  position?: string;
  teamName?: string | null;
  formattedStats?: string;
  onPicturePress?: () => void;
  /** Rendered at the end of the row. */
  children?: ReactNode;
}

export const ParticipantRow = observer((props: Props) => {
  const { participant, place, position, teamName, formattedStats, onPicturePress, children } = props;
  // An undefined place drops the column, while null keeps it so that names stay aligned. Places
  // count from 1 and the colours from 0, so place 1 takes the first colour. The ternaries turn an
  // empty string into null, because React Native doesn't accept bare strings outside a Text.
  return (
    <View testID="participant-stats" style={styles.row}>
      {place !== undefined && (
        <View style={[styles.place, place !== null && { backgroundColor: PlaceColors[place - 1] }]}>
          <Text size={13} weight={800}>
            {place}
          </Text>
        </View>
      )}
      <View style={styles.picture}>
        <ParticipantAvatar participant={participant} size={PICTURE} onPress={onPicturePress} />
      </View>
      <View style={styles.words}>
        <Text type="item" numberOfLines={2}>
          {participant?.name}
          {position && <Text type="note">{` · ${position}`}</Text>}
        </Text>
        {teamName ? (
          <Text type="note" weight={600} numberOfLines={1}>
            {teamName}
          </Text>
        ) : null}
        {formattedStats ? <Text type="note">{formattedStats}</Text> : null}
      </View>
      {children}
    </View>
  );
});

/**
 * Unscaled: the avatar gets this number as it is, and the box around it applies scale.
 */
const PICTURE = 44;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(16),
    paddingVertical: verticalScale(8),
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  place: {
    minWidth: scale(24),
    height: scale(24),
    borderRadius: scale(12),
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: scale(PICTURE), height: scale(PICTURE) },
  words: { flex: 1 },
});
