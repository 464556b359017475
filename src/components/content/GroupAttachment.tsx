import { DenormalizedGroupScope } from 'contract';
import { observer } from 'mobx-react-lite';
import { useLoader } from '~/components/loading';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { GroupAvatar } from '../clubs/GroupAvatar';
import { levelName, sportName } from '../sports/sportNames';
import { type AttachmentProps, attachmentStyle } from './attachmentCard';
import { PendingCard } from './PendingCard';
import { sharedLoad } from './sharedLoad';
import { SmallCard, smallCardStyles } from './SmallCard';

/** A club attached to a post or message. */
export const GroupAttachment = observer(({ attachment, style }: AttachmentProps) => {
  const { services, states } = stores;
  const id = Number(attachment.reference);
  const loader = useLoader(id, {
    load: () =>
      sharedLoad(`club ${id}`, () => services.groups.loadGroupById(id, [DenormalizedGroupScope.User])),
    cached: () => states.groups.getByGroupId(id),
  });
  const group = loader.value;
  const frame = [attachmentStyle, style];
  if (!group) return <PendingCard loader={loader} icon="ico-home" style={frame} />;
  return (
    <SmallCard
      picture={
        <GroupAvatar imageUrl={group.imageUrl} sportId={group.sportId} style={smallCardStyles.picture} />
      }
      name={group.name}
      onPress={() => services.navigation.post(`/overlays/clubs/${id}`)}
      style={frame}
    >
      <Text type="note">{whatIsPlayed(group)}</Text>
    </SmallCard>
  );
});

/** "Pickleball · Intermediate (3.0)" */
function whatIsPlayed({ sport, sportLevel }: Group): string {
  if (!sport) return '';
  return sportLevel ? `${sportName(sport)} · ${levelName(sport, sportLevel)}` : sportName(sport);
}
