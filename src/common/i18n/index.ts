export { default } from './I18n';
export { LOCALE_CONFIG } from './currencies';
