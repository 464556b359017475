export { KudosServices } from './KudosServices';
