import type { MeetParticipantTeam } from 'contract';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors, MEET_PARTICIPANT_TEAM_UI } from '~/common/colors';
import { SvgIcon } from '~/components/ui';

interface Props {
  teamId: string | null | undefined;
  size?: number;
  align?: keyof typeof ALIGNMENTS;
  style?: StyleProp<ViewStyle>;
}

const ALIGNMENTS = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

/** A bib in the colour of a meet team. The white one gets a grey edge, or it would vanish on a card. */
export function TeamBib({ teamId, size = 18, align = 'left', style }: Props) {
  const color = MEET_PARTICIPANT_TEAM_UI[teamId as MeetParticipantTeam]?.color;
  return (
    <View style={[{ alignSelf: ALIGNMENTS[align] }, style]}>
      <SvgIcon name="ico-bib" size={size} color={color} />
      {color === Colors.WHITE && (
        <SvgIcon name="ico-bib-stroke" size={size} color={Colors.GRAY} style={styles.edge} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  edge: { position: 'absolute' },
});
