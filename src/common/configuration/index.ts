export { Configuration, type Settings } from './Configuration';
