import i18n from '~/common/i18n';
import type { CompetitionParticipant } from '~/stores/competitions';

export const text = (key: string, values?: Record<string, string | number>) =>
  i18n.s(`CompetitionDetailParticipantsComponent:${key}`, values);

export const personName = ({ name, isUser }: CompetitionParticipant): string =>
  name || i18n.s(isUser ? 'common:player' : 'MeetDetailParticipantsComponent:reserved');
