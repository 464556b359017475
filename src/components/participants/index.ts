export { DUPRSubmissionInfo } from './DUPRSubmissionInfo';
export { MeetParticipantAvatar } from './MeetParticipantAvatar';
export { MeetParticipantTags } from './MeetParticipantTags';
export { RoleMark } from './RoleMark';
export { placesTaken, teeTime } from './teeTimes';
export { UpsertGolfInfo } from './UpsertGolfInfo';
export { TeamBib } from './TeamBib';
export * from './meetTimes';
export * from './participantDetails';
