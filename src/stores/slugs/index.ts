export { SlugsServices } from './SlugsServices';
