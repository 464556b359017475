export { Loader, type LoadResponse } from './Loader';
