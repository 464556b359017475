import { ChannelType } from 'contract';
import { Images } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';

const channels = () => stores.services.channels;
const isStaff = ({ userParticipant: own }: Competition) => Boolean(own?.isAdmin || own?.isReferee);

/** The chats of a competition, in the order of their tabs. */
export const CHATS = {
  team_chat: {
    type: ChannelType.CompetitionTeam,
    title: 'CompetitionDetailParticipantsComponent:team_chat',
    isOffered: ({ isSinglePlayer, userTeam }: Competition) => !isSinglePlayer && userTeam !== undefined,
    load: ({ id, userTeam }: Competition) => channels().loadCompetitionTeamChannel(id, userTeam!.id, false),
    archivedPicture: Images.competitionTeamChatArchived,
    archivedNote: 'CompetitionDetailOverlay:team_chat_archived_note',
  },
  staff_chat: {
    type: ChannelType.CompetitionStaff,
    title: 'CompetitionDetailParticipantsComponent:staff_chat',
    isOffered: isStaff,
    load: ({ id }: Competition) => channels().loadCompetitionStaffChannel(id, false),
    archivedPicture: Images.competitionAdminChatArchived,
    archivedNote: 'CompetitionDetailOverlay:staff_chat_archived_note',
  },
  general_chat: {
    type: ChannelType.CompetitionGeneral,
    title: 'CompetitionDetailParticipantsComponent:general_chat',
    isOffered: ({ userParticipant }: Competition) => userParticipant?.isApproved ?? false,
    load: ({ id }: Competition) => channels().loadCompetitionGeneralChannel(id, false),
    archivedPicture: Images.competitionAdminChatArchived,
    archivedNote: 'CompetitionDetailOverlay:general_chat_archived_note',
  },
  captain_chat: {
    type: ChannelType.CompetitionCaptains,
    title: 'CompetitionDetailParticipantsComponent:captain_chat',
    isOffered: (competition: Competition) =>
      !competition.isSinglePlayer && (isStaff(competition) || Boolean(competition.userTeamMember?.isCaptain)),
    load: ({ id }: Competition) => channels().loadCompetitionCaptainChannel(id, false),
    archivedPicture: Images.competitionCaptainChatArchived,
    archivedNote: 'CompetitionDetailOverlay:captain_chat_archived_note',
  },
};
export type ChatKey = keyof typeof CHATS;

export const chatsOf = (competition: Competition) =>
  (Object.keys(CHATS) as ChatKey[]).filter((key) => CHATS[key].isOffered(competition));
