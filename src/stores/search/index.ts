export { SearchResult } from './SearchResult';
export { SearchServices } from './SearchServices';
