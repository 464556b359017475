export { DUPRServices } from './DUPRServices';
