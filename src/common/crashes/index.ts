export { Crashes } from './Crashes';
