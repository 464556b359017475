export { FiltersServices } from './FiltersServices';
export { FiltersState } from './FiltersState';
export { Times } from 'contract';
