import { observer } from 'mobx-react-lite';
import { BottomPopup } from '~/components/ui';
import type { ParticipantSheets } from './ParticipantSheets';

export const UpsertCompetitionModal = observer(({ sheets }: { sheets: ParticipantSheets }) => (
  <BottomPopup dismissible visible={sheets.modalVisible} onClose={sheets.onCloseModal} content={null} />
));
