/*
 * Draws the texts that name a player and their position, for the list, the sheet and the preview
 * alike. The name can carry a gender icon and, for a guest with a name of their own, a second line
 * with the guest label. The position is a separate small badge.
 */
import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, GENDER_ICON_MAP } from '~/common/colors';
import { scale } from '~/common/scaling';
import { displayName, genderOf, guestLabel, isGuest, ownName } from '~/components/participants';
import { shortName } from '~/components/players/TileName';
import { positionName } from '~/components/sports/sportNames';
import { SvgIcon, Text } from '~/components/ui';
import type { Meet, MeetParticipant } from '~/stores/meets';

interface Props {
  meet: Meet;
  participant: MeetParticipant;
  size: number;
  showGender?: boolean;
  /** Below a face, where long names are shortened. */
  align?: 'center';
}

/** A player's name, and for a named guest who brings them. */
export const PlayerName = observer(({ meet, participant, size, showGender, align }: Props) => {
  const name = displayName(meet, participant);
  // Null when the icon is not asked for or the gender is not known, and then no icon is drawn.
  const gender = showGender ? genderOf(participant) : null;
  // The alignment also switches to the short form of the name, so passing it changes the text and
  // not just its place. The icon is drawn 2 smaller than the text.
  return (
    <>
      <View style={styles.line}>
        <Text size={size} weight={700} align={align} numberOfLines={2} style={styles.name}>
          {align ? shortName(name) : name}
        </Text>
        {gender && <SvgIcon name={GENDER_ICON_MAP[gender]} size={size - 2} color={Colors.DARKGRAY} />}
      </View>
      {isGuest(participant) && ownName(participant) !== '' && (
        <Text size={11} weight={500} align={align} color={Colors.DARKGRAY}>
          {guestLabel(participant)}
        </Text>
      )}
    </>
  );
});

/** Renders nothing without a position. */
export function PositionName({ sport, positionId }: { sport: Sport | undefined; positionId: number | null }) {
  // A null id matches no position, and without a sport there is nothing to search, so both cases
  // end in the return below.
  const position = sport?.positions.find(({ id }) => id === positionId);
  if (!sport || !position) return null;
  return (
    <Text size={10.5} weight={700} align="center" style={styles.position}>
      {positionName(sport, position)}
    </Text>
  );
}

/**
 * The name may shrink, so a long one wraps and leaves room for the icon. Hiding the overflow clips
 * the badge's background to its rounded corners, which text on iOS needs.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(2), maxWidth: '100%' },
  name: { flexShrink: 1 },
  position: {
    overflow: 'hidden',
    paddingHorizontal: scale(6),
    borderRadius: scale(8),
    backgroundColor: Colors.YELLOW,
  },
});
