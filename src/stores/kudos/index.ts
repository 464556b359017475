export { Kudo } from './Kudo';
export type { KudoWish } from './KudosAPI';
export { KudosServices } from './KudosServices';
