export { AuthServices } from './AuthServices';
export { AuthState } from './AuthState';
