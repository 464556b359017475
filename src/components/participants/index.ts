export { DUPRSubmissionInfo } from './DUPRSubmissionInfo';
export { MeetParticipantAvatar } from './MeetParticipantAvatar';
export { MeetParticipantTags } from './MeetParticipantTags';
export { RoleMark } from './RoleMark';
export { GROUP, isSameSlot, placesTaken, teeTime } from './teeTimes';
export { UpsertGolfInfo } from './UpsertGolfInfo';
export { type ReservedSpot, UpsertReservedSpotComponent } from './UpsertReservedSpotComponent';
export { TeamBib } from './TeamBib';
