export { FiltersServices } from './FiltersServices';
export { FiltersState } from './FiltersState';
