export { CmsServices } from './CmsServices';
