/*
 * Picks the drawer's content from the pane its parent passes in, and keeps no state of its own.
 * The selection pane is the fallback, and it alone gets the callbacks that switch panes or close
 * the drawer; the others need just the channel they send to.
 */
import type { Channel } from '~/stores/channels';
import { DrawerGroupsPane } from './DrawerGroupsPane';
import { DrawerPanes } from './DrawerPanes';
import { DrawerPlayersPane } from './DrawerPlayersPane';
import { DrawerSelectionPane } from './DrawerSelectionPane';
import { DrawerStickersPane } from './DrawerStickersPane';

interface Props {
  channel: Channel;
  pane: DrawerPanes;
  onChangePane: (pane: DrawerPanes) => void;
  onCloseDrawer: () => void;
}

/** Replaces the keyboard, and sends everything other than text. */
export function ChatDrawer({ channel, pane, onChangePane, onCloseDrawer }: Props) {
  if (pane === DrawerPanes.Stickers) return <DrawerStickersPane channel={channel} />;
  if (pane === DrawerPanes.Groups) return <DrawerGroupsPane channel={channel} />;
  if (pane === DrawerPanes.Players) return <DrawerPlayersPane channel={channel} />;
  return <DrawerSelectionPane channel={channel} onChangePane={onChangePane} onCloseDrawer={onCloseDrawer} />;
}
