export { default } from './I18n';
export { sportText } from './sportText';
export { LOCALE_CONFIG } from './currencies';
