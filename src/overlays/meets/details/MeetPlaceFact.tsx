import { MeetStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { PlaceFact } from '~/components/details/PlaceFact';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';

export const MeetPlaceFact = observer(({ meet }: { meet: Meet }) => {
  const isOff = meet.status === MeetStatus.Cancelled;
  const mayEdit = meet.userParticipant?.isHost && !meet.isPast && !isOff;
  const edit = () => void stores.services.navigation.post(`/overlays/update-meet/${meet.id}`);
  return <PlaceFact location={meet.location} isOff={isOff} onEdit={mayEdit ? edit : undefined} />;
});
