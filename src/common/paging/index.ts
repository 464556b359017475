export { type Page, PagedList } from './PagedList';
