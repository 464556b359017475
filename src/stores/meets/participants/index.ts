export type { GolfChoice } from './JoinServices';
export { hasOtherHosts } from './joining';
export { MeetParticipant } from './MeetParticipant';
export { MEET_PARTICIPANT_TAG_UI } from './tags';
