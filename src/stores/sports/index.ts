export { SportsServices } from './SportsServices';
