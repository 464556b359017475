/*
 * Shows a centred line with the names of the people concerned, followed by what they did. Both
 * parts come from gatingOf, and a blank line is shown while there are no names.
 */
import { observer } from 'mobx-react-lite';
import { openPlayer } from '~/components/players/openPlayer';
import { Text } from '~/components/ui';
import type { ChannelMessage } from '~/stores/channels';
import { Notice } from './Notice';
import { gatingOf } from './systemEvents';

/** Who joined or left. Each name opens the player's profile. */
export const GateMessage = observer(({ message }: { message: ChannelMessage }) => {
  const { people, action } = gatingOf(message);
  // The line keeps its place meanwhile.
  if (!people.length) return <Notice>{'\u00a0'}</Notice>;
  // Every name but the first brings its own comma, as in "Ana, Bo". The user id is the key, so a
  // person may appear only once.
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
      {action}
    </Notice>
  );
});
