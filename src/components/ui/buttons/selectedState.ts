import { Platform } from 'react-native';

/** Marks a button as the chosen one. Phones call that "selected"; ARIA allows buttons only "pressed". */
export const selectedState = (selected?: boolean) =>
  Platform.OS === 'web' ? { 'aria-pressed': selected } : { 'aria-selected': selected };
