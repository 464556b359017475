/*
 * Lets the head and the tab panes share the same props.
 */
import type { Player, PlayerSportProfile } from '~/stores/players';

/**
 * The profile must be one of this player's own, since panes combine the player's id with the
 * profile's sport.
 */
export interface SportPaneProps {
  player: Player;
  sportProfile: PlayerSportProfile;
}
