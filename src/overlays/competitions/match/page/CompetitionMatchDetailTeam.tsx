/*
 * Draws the two teams of a match with a swap button between them. The model's isSwapTeam decides
 * which side number goes to the left, and each column then looks up its team, name, status and
 * menu by that number, not by where it stands. Under the name there is room for one status: a
 * forfeit comes first, then the sets won of a completed match, then the availability.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { matchEntryOf, type SideNumber } from '~/components/competitions/matchRoles';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Colors, IconButton, scale, SvgIcon, Tappable, Text, Touchable } from '~/components/ui';
import { MatchParticipantStatusBox } from '../availability/MatchParticipantStatusBox';
import { sideOf } from '../../matches/card/sides';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { teamOpener } from '../links';
import { sideName } from '../sideName';
import { teamMenuEntries } from './controls';
import { showTeamMenu } from './menus';

/**
 * Also the ring's corner radius: with its padding the ring is 64 + 2 × 3 = 70 wide, and 64 is more
 * than half of that, so it comes out round.
 */
const PICTURE = 64;

/** Both sides with the swap button between them. */
export const MatchSidesRow = observer((props: MatchViewProps) => {
  // With isSwapTeam set, side 2 is on the left and side 1 on the right. The two conditions below
  // have to stay opposites, or one team would appear twice.
  const { isSwapTeam, headerColor, onSwapTeam } = props.model;
  return (
    <View style={[styles.row, { backgroundColor: headerColor }]}>
      <CompetitionMatchDetailTeam {...props} side={isSwapTeam ? 2 : 1} position="left" />
      <Tappable aria-label={i18n.s('matches:swap_sides')} onPress={onSwapTeam} style={styles.swap}>
        <SvgIcon name="ico-swap" size={18} />
      </Tappable>
      <CompetitionMatchDetailTeam {...props} side={isSwapTeam ? 1 : 2} position="right" />
    </View>
  );
});

interface SideProps extends MatchViewProps {
  /**
   * The side's number in the match record, which swapping leaves alone.
   */
  side: SideNumber;
  /**
   * Doubles as a style key: 'right' becomes { right: 0 }, which pins the menu button to the outer
   * edge of the column.
   */
  position: 'left' | 'right';
}

const CompetitionMatchDetailTeam = observer((props: SideProps) => {
  const { competition, match, side, position } = props;
  // The team is missing while a side is still open. The column then keeps its place with a dimmed
  // picture.
  const { team, hasForfeited } = sideOf(match, side);
  const name = sideName(props, side);
  // Goes from the team to its single player and on to that player's entry in the match. Without a
  // status the last branch below draws nothing.
  const availability = matchEntryOf(match, competition.getSinglePlayer(team?.id)?.id)?.status;
  // Only once the match is final: before that, a set that a side merely leads would count as won.
  const hasSetsWon = competition.sport?.sets_term !== 'SCORE' && match.isInProgress && !match.hasForfeit;
  // Stored by side number, so side 2 reads index 1: with [2, 1] it has won 1 set, on whichever
  // half of the row it is drawn.
  const setsWon = match.outcome.sets[side - 1]!;
  return (
    <View style={styles.side}>
      <Touchable onPress={teamOpener(competition, team)} style={styles.team}>
        <View aria-hidden style={[styles.ring, (hasForfeited || !team) && styles.dimmed]}>
          <TeamAvatar competition={competition} team={team} size={PICTURE} />
        </View>
        <Text size={15} weight={800} align="center" numberOfLines={2}>
          {name}
        </Text>
      </Touchable>
      {hasForfeited ? (
        <View style={styles.pill}>
          <Text size={11} weight={700} color={Colors.RED}>
            {i18n.s('matches:forfeited')}
          </Text>
        </View>
      ) : match.isCompleted ? (
        hasSetsWon && (
          <Text size={12}>{sportText(competition.sport, 'matches:sets_won_count', { count: setsWon })}</Text>
        )
      ) : availability ? (
        <View style={styles.pill}>
          <MatchParticipantStatusBox status={availability} />
        </View>
      ) : null}
      {teamMenuEntries(props, side).length > 0 && (
        <IconButton
          icon="ico-more"
          size={16}
          label={i18n.s('matches:side_options', { name })}
          onPress={() => showTeamMenu(props, side)}
          style={[styles.menu, { [position]: 0 }]}
        />
      )}
    </View>
  );
});

/**
 * Both sides flex equally around the fixed swap button, which keeps it in the middle. The menu
 * button is positioned absolutely, so a name stays centred whether or not its side has a menu.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: scale(8), paddingTop: scale(4), paddingBottom: scale(14) },
  swap: {
    width: scale(40),
    height: scale(40),
    marginTop: scale(15),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(20),
    backgroundColor: Colors.WHITE,
  },
  side: { flex: 1, alignItems: 'center', gap: scale(2) },
  team: { alignItems: 'center', gap: scale(4), maxWidth: '100%', paddingHorizontal: scale(4) },
  ring: { padding: scale(3), borderRadius: scale(PICTURE), backgroundColor: Colors.WHITE },
  dimmed: { opacity: 0.6 },
  pill: {
    paddingHorizontal: scale(8),
    paddingVertical: scale(1),
    borderRadius: scale(10),
    backgroundColor: Colors.WHITE,
  },
  menu: { position: 'absolute', top: scale(13) },
});
