export { isIphoneX } from './notch';
export * from './Scaling';
