/*
 * Renders one player as a row with picture, name, an optional note and whatever lines the caller
 * adds. The side decides both the direction of the row and the alignment of the text, so left and
 * right mirror each other. Availability appears twice, as a badge on the picture and as words in
 * the note.
 */
import { CompetitionMatchParticipantStatus as Status } from 'contract';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, type IconName, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { ScoringPicture } from './ScoringPicture';
import { playerName, type ScoringPlayer } from './sides';

interface Props {
  player: ScoringPlayer;
  side: 'left' | 'right';
  /**
   * Ignored for a hidden player, whose row then has no press handler.
   */
  onPress?: () => void;
  /** Lines below the name. */
  children?: ReactNode;
}

/**
 * Statuses without an entry get neither a badge nor words, so the map has to stay partial.
 */
const AVAILABILITY: Partial<Record<Status, { text: string; icon: IconName; color: string }>> = {
  [Status.Available]: { text: 'matches:can_go', icon: 'ico-checkmark', color: '#1F8C4B' },
  [Status.Maybe]: { text: 'common:maybe', icon: 'ico-question-mark', color: Colors.YELLOW },
  [Status.Unavailable]: { text: 'common:cant_go', icon: 'ico-cancel', color: Colors.RED },
};

/** A player in the left or right half of the page, with the picture at the outer edge. */
export function MatchPlayer({ player, side, onPress, children }: Props) {
  // A missing availability counts as Unknown, which has no entry and therefore gives undefined.
  const availability = AVAILABILITY[player.availability ?? Status.Unknown];
  // Empty parts are dropped before joining, so the bullet appears only between two real values.
  // With neither a position nor an availability the note is '' and its line is left out.
  const note = [player.position, availability && i18n.s(availability.text)].filter(Boolean).join(' • ');
  return (
    <Touchable
      onPress={player.isHidden ? undefined : onPress}
      style={[styles.row, side === 'right' && styles.mirrored]}
    >
      <View>
        <ScoringPicture player={player} size={36} mark="roles" />
        {availability && (
          <View style={[styles.availability, { backgroundColor: availability.color }]}>
            <SvgIcon name={availability.icon} size={8} color={Colors.WHITE} />
          </View>
        )}
      </View>
      <View style={styles.words}>
        <Text size={13} weight={700} align={side} numberOfLines={2} style={!player.name && styles.unnamed}>
          {playerName(player)}
        </Text>
        {note !== '' && (
          <Text type="note" size={11} align={side}>
            {note}
          </Text>
        )}
        {children}
      </View>
    </Touchable>
  );
}

/**
 * The badge is positioned absolutely so that it overlaps the picture's top right corner on both
 * sides without moving the name.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(8), paddingHorizontal: scale(10), paddingVertical: scale(8) },
  mirrored: { flexDirection: 'row-reverse' },
  words: { flex: 1, justifyContent: 'center' },
  unnamed: { color: Colors.DARKGRAY, fontStyle: 'italic' },
  availability: {
    position: 'absolute',
    top: scale(-2),
    right: scale(-3),
    padding: scale(2),
    borderRadius: scale(4),
  },
});
