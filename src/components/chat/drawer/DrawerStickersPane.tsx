import { observer } from 'mobx-react-lite';
import type { Channel } from '~/stores/channels';
import { sendSticker } from './sending';
import { StickersList } from './StickersList';

/** In a chat about a sport, its stickers come first. */
export const DrawerStickersPane = observer(({ channel }: { channel: Channel }) => {
  const { reference } = channel;
  const sportId = reference && 'sportId' in reference ? reference.sportId : null;
  return <StickersList sportId={sportId} onPress={(sticker) => void sendSticker(channel, sticker)} />;
});
