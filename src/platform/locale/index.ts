import { getLocales } from 'expo-localization';

/** The languages that the person prefers, best first: "vi-VN", "en-US". */
export const preferredLocales = (): string[] => getLocales().map(({ languageTag }) => languageTag);

export { showLanguage } from './showLanguage';
