import { MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text } from '~/components/ui';
import { PlayerAvatar } from '../players/PlayerAvatar';

/** Somebody who takes part, or something to be said of the places. Entries of competitions count like those of meets. */
export interface Face {
  id: number | string;
  referenceType: MeetParticipantType | 'empty-slot' | 'count-left' | keyof typeof WORDS;
  /** The player; of a guest, the one who brings the guest. */
  referenceId?: number | null;
  count?: number;
  createdAt?: number;
}

interface Props {
  participants: readonly Face[];
  /** Tells whoever came by from a spot that is kept. */
  isDroppin?: (face: Face) => boolean;
  /** How many there are, but not who. */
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

const isWords = (type: Face['referenceType']): type is keyof typeof WORDS => type in WORDS;

/** Small faces that overlap, open places beside them, and at the end what is left to say. */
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
  if (referenceType === 'count-left')
    return (
      <View style={[styles.circle, styles.gray]}>
        <Text size={9} weight={700} color={Colors.BLUE}>
          +{count}
        </Text>
      </View>
    );
  if (isHidden)
    return (
      <View style={[styles.circle, styles.gray]}>
        <SvgIcon name="ico-eyeslash" size={11} color={Colors.DARKGRAY} />
      </View>
    );
  if (referenceType === MeetParticipantType.Reserved && !referenceId)
    return (
      <View style={[styles.circle, styles.kept]}>
        <SvgIcon name={isDroppin ? 'ico-ball-boy' : 'ico-lock'} size={11} color={Colors.DARKGRAY} />
      </View>
    );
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
const ring = `0 0 0 ${scale(2)}px ${Colors.WHITE}`;
const disc = { width: scale(FACE), height: scale(FACE), borderRadius: scale(FACE / 2) };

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
