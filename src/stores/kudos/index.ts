export { Kudo } from './Kudo';
export type { KudoWish } from './KudosAPI';
export { KudosServices } from './KudosServices';
export { UserKudo } from './UserKudo';
export { UserKudoSource } from './UserKudoSource';
