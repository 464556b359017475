/*
 * Draws a list of faces from left to right in the order given. The referenceType of each face
 * picks its form: a coloured label from WORDS, a dashed open place, or a Circle. Circle then
 * chooses between a "+n" count, an eye for a hidden roster, an icon for a reserved spot and a
 * player's avatar, and the order of those checks matters. Nothing is sorted, counted or cut off
 * here, so the caller prepares the list, including the count and label entries.
 */
import { MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text } from '~/components/ui';
import { PlayerAvatar } from '../players/PlayerAvatar';

/** An avatar or a label in the row. Competition entries and meet participants share this shape. */
export interface Face {
  /**
   * Used as the React key, so it must be unique within the row, also for open places and labels.
   */
  id: number | string;
  referenceType: MeetParticipantType | 'empty-slot' | 'count-left' | keyof typeof WORDS;
  /** The player's id; for a guest, that of the player who brings them. */
  referenceId?: number | null;
  /**
   * The number in a label or in "+n". A label without one is given 0.
   */
  count?: number;
  createdAt?: number;
}

interface Props {
  participants: readonly Face[];
  /** Distinguishes a drop-in from a reserved spot. */
  isDroppin?: (face: Face) => boolean;
  /** Shows the number of participants, but not who they are. */
  isHideRoster?: boolean;
}

const WORDS = {
  'spot-left': { color: Colors.RED, text: (num: number) => i18n.s('MeetCard:txt_spot_left', { num }) },
  'new-requests': {
    color: Colors.BLUE,
    text: (num: number) => `${num} ${i18n.s('MeetDetailOverlay:requests')}`,
  },
  'need-spot-left': {
    color: Colors.RED,
    text: (num: number) => i18n.s('CompetitionTeamCardComponent:need_more_players', { num }),
  },
};

/**
 * Narrows the type as well, so that WORDS can be indexed with it without a cast.
 */
const isWords = (type: Face['referenceType']): type is keyof typeof WORDS => type in WORDS;

/** A row of small overlapping avatars, followed by open places and a closing label. */
export const OverlappingParticipantsSharedComponent = ({ participants, isDroppin, isHideRoster }: Props) => (
  <View style={styles.row}>
    {participants.map((face, index) => {
      const { count = 0, id, referenceType } = face;
      if (isWords(referenceType)) {
        const { color, text } = WORDS[referenceType];
        return (
          <Text key={id} size={12} weight={700} color={color} style={index > 0 && styles.words}>
            {text(count)}
          </Text>
        );
      }
      // An open place gets no negative margin, so it doesn't slide over the face before it.
      const isOpen = referenceType === 'empty-slot';
      return (
        <View key={id} style={[index > 0 && !isOpen && styles.overlaps, isOpen && styles.open]}>
          {!isOpen && <Circle face={face} isDroppin={isDroppin?.(face)} isHidden={isHideRoster} />}
        </View>
      );
    })}
  </View>
);

interface CircleProps {
  face: Face;
  isDroppin?: boolean;
  isHidden?: boolean;
}

const Circle = observer(({ face, isDroppin, isHidden }: CircleProps) => {
  const { count, referenceId, referenceType } = face;
  // This check comes before the hidden roster, so the number of further participants stays
  // readable when their faces are not shown.
  if (referenceType === 'count-left')
    return (
      <View style={[styles.circle, styles.gray]}>
        <Text size={9} weight={700} color={Colors.BLUE}>
          +{count}
        </Text>
      </View>
    );
  // Comes before the reserved spot and the avatar, so a hidden roster doesn't reveal which of the
  // two a circle stands for.
  if (isHidden)
    return (
      <View style={[styles.circle, styles.gray]}>
        <SvgIcon name="ico-eyeslash" size={11} color={Colors.DARKGRAY} />
      </View>
    );
  // A reserved spot that has a referenceId falls through and shows that player's avatar.
  if (referenceType === MeetParticipantType.Reserved && !referenceId)
    return (
      <View style={[styles.circle, styles.kept]}>
        <SvgIcon name={isDroppin ? 'ico-ball-boy' : 'ico-lock'} size={11} color={Colors.DARKGRAY} />
      </View>
    );
  // For a guest, referenceId yields the avatar of the player who brings them, and plusOne marks
  // the difference.
  return (
    <PlayerAvatar
      userId={referenceId}
      plusOne={referenceType === MeetParticipantType.PlusOne}
      size={FACE}
      disabled
      style={styles.face}
    />
  );
});

const FACE = 24;
/**
 * A shadow with spread but no offset or blur draws an outline that takes no space in the layout.
 * It separates overlapping faces without changing the distance between them.
 */
const ring = `0 0 0 ${scale(2)}px ${Colors.WHITE}`;
/**
 * Half the width as the radius makes a circle: 24 wide, radius 12. Open places and icon circles
 * share it so that they line up with the avatars.
 */
const disc = { width: scale(FACE), height: scale(FACE), borderRadius: scale(FACE / 2) };

/**
 * Each overlapping face adds 24 - 6 = 18 to the row before scaling, so five circles take 24 + 4 ×
 * 18 = 96.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: verticalScale(36) },
  overlaps: { marginLeft: scale(-6) },
  open: {
    ...disc,
    borderWidth: scale(1.5),
    borderStyle: 'dashed',
    borderColor: Colors.GRAY,
  },
  words: { marginLeft: scale(8) },
  circle: { ...disc, alignItems: 'center', justifyContent: 'center', boxShadow: ring },
  gray: { backgroundColor: Colors.LIGHTERGRAY },
  kept: { backgroundColor: Colors.YELLOW },
  face: { borderRadius: scale(FACE / 2), boxShadow: ring },
});
