export { UnsentState } from './UnsentState';
