export { Loader, type LoadResponse, type LoadState } from './Loader';
