export { Award } from './Award';
export { AwardsServices } from './AwardsServices';
