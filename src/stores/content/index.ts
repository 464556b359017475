export { ContentServices } from './ContentServices';
export { ContentState } from './ContentState';
