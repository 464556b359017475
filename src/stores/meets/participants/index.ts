export type { GolfChoice, JoinOptions } from './JoinServices';
export { MeetParticipant } from './MeetParticipant';
export {
  MeetParticipantServices,
  type NewParticipant,
  type ParticipantChange,
} from './MeetParticipantServices';
export { MEET_PARTICIPANT_TAG_UI } from './tags';
