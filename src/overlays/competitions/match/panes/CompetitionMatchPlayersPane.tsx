/*
 * Lists the players of both sides in two columns and decides for each player what a press does.
 * Roles and visibility are worked out once per render and stored by side number, and the columns
 * then look them up by the number they receive. A press leads to a profile, to the availability
 * editor of the model, or nowhere.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { isSideHidden, matchRoles, matchSide } from '~/components/competitions/matchRoles';
import {
  competitionSides,
  playerName,
  profileOpener,
  type ScoringPlayer,
} from '~/components/matches/scoring';
import { ScoringPicture } from '~/components/matches/scoring/players/ScoringPicture';
import { SideColumns } from '~/components/matches/scoring/players/SideColumns';
import { Colors, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { canSetAvailability } from '../availability/availability';
import { MatchParticipantStatusBox } from '../availability/MatchParticipantStatusBox';
import type { MatchViewProps } from '../CompetitionMatchDetailModel';
import { HiddenAvatar } from '../../participants/cards/HiddenAvatar';

/** The members of both teams side by side, with their availability. */
export const CompetitionMatchPlayersPane = observer(({ model, competition, match }: MatchViewProps) => {
  const { isOrganizer } = matchRoles(competition, match);
  // Keyed by side number, not by left and right. The columns can be swapped, and a lookup by
  // position would then give one team's flags to the other.
  const sides = { 1: matchSide(competition, match, 1), 2: matchSide(competition, match, 2) };
  const isHidden = { 1: isSideHidden(competition, sides[1]), 2: isSideHidden(competition, sides[2]) };
  // Both conditions must hold: the user's role in the competition and a match that still lets
  // availability be set.
  const mayEdit = competition.isUserAdmin && canSetAvailability(match);

  // Returns the press handler for one player, or undefined for none. `isCaptain` belongs to the
  // side of that player, so the same user can get different handlers in the two columns.
  const opener = (player: ScoringPlayer, isCaptain: boolean) => {
    // The user's own entry takes this branch whatever their role, so pressing oneself opens the
    // profile and not the availability editor.
    if (!(isOrganizer || isCaptain) || player.userId === stores.states.user.userId)
      return profileOpener(player);
    // The player of the scoring view has only an id, so the competition's own participant is
    // looked up for the editor, by a string key.
    return mayEdit
      ? () => model.availability.open(match, competition.getParticipant(String(player.id)))
      : undefined;
  };

  return (
    <SideColumns sides={competitionSides(competition, match, model.isSwapTeam)}>
      {({ number, players }, position) =>
        players.map((player) => (
          <CompetitionMatchPlayer
            key={player.id}
            player={player}
            position={position}
            isHidden={isHidden[number]}
            onPress={isHidden[number] ? undefined : opener(player, sides[number].isCaptain)}
          />
        ))
      }
    </SideColumns>
  );
});

interface PlayerProps {
  player: ScoringPlayer;
  position: 'left' | 'right';
  isHidden: boolean;
  onPress?: () => void;
}

/**
 * A hidden player loses the picture, the name and, through the caller, the press, but keeps the
 * position and the availability box. In the right column the row is reversed, so that pictures sit
 * at the outer edges.
 */
const CompetitionMatchPlayer = ({ player, position, isHidden, onPress }: PlayerProps) => (
  <Touchable onPress={onPress} style={[styles.row, position === 'right' && styles.mirrored]}>
    {isHidden ? <HiddenAvatar size={42} /> : <ScoringPicture player={player} size={42} mark="roles" />}
    <View style={styles.words}>
      {!isHidden && (
        <Text
          size={13}
          weight={700}
          align={position}
          numberOfLines={2}
          style={!player.name && styles.unnamed}
        >
          {playerName(player)}
        </Text>
      )}
      {player.position ? (
        <Text type="note" size={11} align={position}>
          {player.position}
        </Text>
      ) : null}
      <MatchParticipantStatusBox status={player.availability} align={position} />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    padding: scale(12),
    paddingBottom: scale(2),
  },
  mirrored: { flexDirection: 'row-reverse' },
  words: { flex: 1 },
  unnamed: { color: Colors.DARKGRAY, fontStyle: 'italic' },
});
