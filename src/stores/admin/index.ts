export { AdminServices } from './AdminServices';
