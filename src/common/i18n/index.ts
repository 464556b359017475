export { default } from './I18n';
export { LANGUAGES_ALIAS, SUPPORTED_LANGUAGES } from './languages';
export { LOCALE_CONFIG } from './currencies';
