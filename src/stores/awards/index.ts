export { AwardsServices } from './AwardsServices';
