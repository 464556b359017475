/*
 * Lays out one match as a pressable card: a picture on either side of the scores, the two names
 * below, and a DUPR line if the result was submitted. The card decides who won and passes that to
 * both sides, which style themselves accordingly. It takes all its match data from the summary and
 * hands the same summary to the overlay that it opens.
 */
import { DUPRIntegrationStatus, MatchIntegrationType } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable, type TouchableProps, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { MatchSummary } from '~/stores/statistics';
import { SummaryMatchCardPicture, SummaryMatchCardTeam } from './SummaryMatchCardTeam';

/**
 * The accessibility props go straight to the `Touchable`, so a host can present the card as a
 * choice, for example a radio button.
 */
interface Props extends Pick<TouchableProps, 'role' | 'aria-checked'> {
  match: MatchSummary;
  style?: StyleProp<ViewStyle>;
  /** Overrides the default action, which opens the match summary. */
  onPress?: (() => void) | null;
}

/** One match at half the width of a row: both sides and the score of each set. */
export const SummaryMatchCard = observer(({ match, style, onPress, ...accessibility }: Props) => {
  // Each set becomes a line such as "11-7", and a null score counts as 0. If `winner` is neither 1
  // nor 2, both sides get the look of the loser.
  const { stageRound, round, scores, winner } = match;
  // Empty without a stage, in which case the line above the scores is left out.
  const stage = stageRound ? i18n.s(`matches:stage_round.${stageRound}`, { round: round ?? '' }) : '';
  // A DUPR record can exist in another status, so the footer below checks for `Submitted` too.
  const dupr = match.integrations.find(({ type }) => type === MatchIntegrationType.DUPR);
  // Used when `onPress` is null or left out, so passing null does not disable the card.
  const open = () =>
    stores.services.navigation.post(`/overlays/matches/${match.id}/summary`, { summary: match });
  return (
    <Touchable {...accessibility} onPress={onPress ?? open} style={[styles.card, style]}>
      <View style={styles.row}>
        <SummaryMatchCardPicture match={match} team={match.team1} isWinner={winner === 1} pos="left" />
        <View style={styles.middle}>
          {stage !== '' && (
            <Text size={9.5} align="center" color={Colors.DARKGRAY}>
              {stage}
            </Text>
          )}
          <Text size={14} weight={800} align="center" color={Colors.BLUE}>
            {scores.map(({ team1Score, team2Score }) => `${team1Score ?? 0}-${team2Score ?? 0}`).join('\n')}
          </Text>
        </View>
        <SummaryMatchCardPicture match={match} team={match.team2} isWinner={winner === 2} pos="right" />
      </View>
      <View style={styles.names}>
        <SummaryMatchCardTeam match={match} team={match.team1} isWinner={winner === 1} pos="left" />
        <SummaryMatchCardTeam match={match} team={match.team2} isWinner={winner === 2} pos="right" />
      </View>
      {dupr?.status === DUPRIntegrationStatus.Submitted && (
        <View style={styles.dupr}>
          <SvgIcon name="ico-dupr" size={14} color={Colors.DUPRBLUE} />
          <Text size={10.5} color={Colors.DARKGRAY}>
            {i18n.s('dupr:status.submitted')}
          </Text>
        </View>
      )}
    </Touchable>
  );
});

/**
 * The card draws only its right and bottom borders, so that neighbours do not double their lines.
 * The missing top line comes from the first row of cards in `MatchHistory`.
 */
const styles = StyleSheet.create({
  card: {
    width: '50%',
    paddingHorizontal: scale(8),
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.LIGHTERGRAY,
    backgroundColor: Colors.WHITE,
  },
  row: { flexDirection: 'row', alignItems: 'center', paddingTop: verticalScale(10) },
  names: {
    flexGrow: 1,
    flexDirection: 'row',
    gap: scale(4),
    paddingTop: scale(3),
    paddingBottom: verticalScale(10),
  },
  middle: { minWidth: scale(44), maxWidth: scale(76) },
  dupr: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(5),
    paddingVertical: scale(4),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
});
