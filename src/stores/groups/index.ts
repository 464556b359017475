export { Group } from './Group';
export { GroupsMQTT } from './GroupsMQTT';
export { GroupsServices } from './GroupsServices';
export { GroupsState } from './GroupsState';
