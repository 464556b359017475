import { ChannelAttachmentType } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import stores from '~/stores';
import type { Channel } from '~/stores/channels';
import { Faces } from './Faces';
import { sendCard } from './sending';

/** The user's clubs. */
export const DrawerGroupsPane = observer(({ channel }: { channel: Channel }) => (
  <Faces
    empty={i18n.s('common:no_clubs')}
    faces={stores.states.groups.joinedGroups.map(({ id, name, imageUrl, sportId }) => ({
      id,
      name,
      picture: <GroupAvatar imageUrl={imageUrl} sportId={sportId} />,
    }))}
    onChoose={(id) => void sendCard(channel, ChannelAttachmentType.Group, id)}
  />
));
