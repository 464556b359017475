/*
 * Turns each side's players into MatchPlayer rows and looks up their stats by player id.
 * SideColumns places the two columns and the footer, while this component supplies the rows and
 * decides what a tap does.
 */
import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { TONES } from '~/components/players/StatusText';
import { Colors, Text } from '~/components/ui';
import { computedText, countedText, type StatIndex } from '../stats/statValues';
import { MatchPlayer } from './MatchPlayer';
import { type RenderSide, SideColumns } from './SideColumns';
import { profileOpener, type ScoringPlayer, type ScoringSides } from './sides';

interface Props {
  sides: ScoringSides;
  sport: Sport | undefined;
  /**
   * Keyed by player id; a player without an entry is still listed, just without stat lines.
   */
  stats: StatIndex;
  /** Without it, a tap opens the player's profile. */
  onPressItem?: (participantId: ScoringPlayer['id']) => void;
  footer?: RenderSide;
}

/** The rosters of both sides, with each player's stats. The caller provides the scrolling. */
export const MatchPlayersList = observer(({ sides, sport, stats, onPressItem, footer }: Props) => (
  <SideColumns sides={sides} footer={footer}>
    {({ players }, side) =>
      players.map((player) => {
        const values = stats.get(player.id);
        // Both texts need the sport as well as the values, so no stat line appears until the sport
        // is known.
        const counted = sport && values && countedText(sport, values);
        const computed = sport && values && computedText(sport, values);
        // The ternaries below turn an empty text into null too, so no blank line or stray string
        // is rendered.
        return (
          <MatchPlayer
            key={player.id}
            player={player}
            side={side}
            onPress={onPressItem ? () => onPressItem(player.id) : profileOpener(player)}
          >
            {counted ? (
              <Text size={11} align={side} color={Colors.BLUE}>
                {counted}
              </Text>
            ) : null}
            {computed ? (
              <Text size={11} align={side} color={TONES.orange}>
                {computed}
              </Text>
            ) : null}
          </MatchPlayer>
        );
      })
    }
  </SideColumns>
));
