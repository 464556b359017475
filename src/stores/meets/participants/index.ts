export type { GolfChoice } from './JoinServices';
export { MeetParticipant } from './MeetParticipant';
export { MEET_PARTICIPANT_TAG_UI } from './tags';
