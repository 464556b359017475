export { AdsServices } from './AdsServices';
export { AdsState } from './AdsState';
