export { MeetsMQTT } from './MeetsMQTT';
export { MeetsServices } from './MeetsServices';
export { MeetsState } from './MeetsState';
