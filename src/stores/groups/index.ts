export { Group } from './Group';
export { GroupMedia } from './GroupMedia';
export { GroupsMQTT } from './GroupsMQTT';
export { GroupsServices } from './GroupsServices';
export { GroupsState, NEW_CLUB } from './GroupsState';
export { GroupStatistics } from './GroupStatistics';
export { GroupTag } from './GroupTag';
export { GroupUser } from './GroupUser';
