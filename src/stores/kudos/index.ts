export { Kudo } from './Kudo';
export { KudosServices } from './KudosServices';
export { UserKudo } from './UserKudo';
