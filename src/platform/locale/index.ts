import { getLocales } from 'expo-localization';

/** The user's locales in order of preference: "vi-VN", "en-US". */
export const preferredLocales = (): string[] => getLocales().map(({ languageTag }) => languageTag);

export { showLanguage } from './showLanguage';
