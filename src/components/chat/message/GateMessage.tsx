import { ChannelGateDirection } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { openPlayer } from '~/components/players/openPlayer';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { ChannelMessage } from '~/stores/channels';
import { Notice } from './Notice';

/** Who joined or left. Each name opens the player's profile. */
export const GateMessage = observer(({ message }: { message: ChannelMessage }) => {
  const { players } = stores.states;
  const { dir, userIds } = message.gating ?? { dir: null, userIds: [] };
  const people = userIds.map((id) => players.getByUserId(id)).filter((player) => player !== null);
  return (
    <Notice>
      {people.map(({ userId, name }, place) => (
        <Text key={userId} size={11} weight={500}>
          {place > 0 && ', '}
          <Text size={11} weight={800} role="link" onPress={() => openPlayer(userId)}>
            {name}
          </Text>
        </Text>
      ))}{' '}
      {i18n.s(dir === ChannelGateDirection.Joined ? 'channels:gating.joined' : 'channels:gating.left')}
    </Notice>
  );
});
