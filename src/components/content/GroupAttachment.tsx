import { DenormalizedGroupScope } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { GroupAvatar } from '../clubs/GroupAvatar';
import { levelName, sportName } from '../sports/sportNames';
import { type AttachmentProps, attachmentStyle } from './attachmentCard';
import { GoneCard, LoadingCard, SmallCard, smallCardStyles } from './SmallCard';
import { useLoading } from './useLoading';

/** A club that somebody points to. */
export const GroupAttachment = observer(({ attachment, style }: AttachmentProps) => {
  const { services, states } = stores;
  const id = Number(attachment.reference);
  const group = states.groups.getByGroupId(id);
  const loading = useLoading(attachment.reference, group !== undefined, () =>
    services.groups.loadGroupById(id, [DenormalizedGroupScope.User]),
  );
  const frame = [attachmentStyle, style];
  if (loading) return <LoadingCard style={frame} />;
  if (!group) return <GoneCard icon="ico-home" text={i18n.s('common:not_available.short')} style={frame} />;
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
