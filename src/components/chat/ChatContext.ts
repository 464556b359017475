/** The page that hosts a conversation. */
export const ChatContext = {
  GroupDetail: 'group-detail',
  MeetDetail: 'meet-detail',
  CompetitionDetail: 'competition-detail',
} as const;
export type ChatContext = (typeof ChatContext)[keyof typeof ChatContext];
