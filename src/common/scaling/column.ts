import { Platform } from 'react-native';

type Size = { width: number; height: number };

/** In a window wider than any phone, the app is shown as one column of a typical phone's size. */
const WIDEST_PHONE = 480;
const COLUMN = { width: 390, height: 844 };
/**
 * The width of the narrowest phone. A browser's window is narrower only when it is zoomed, and then scrolls sideways:
 * a narrower layout would make the text small again.
 */
const NARROWEST = Platform.OS === 'web' ? 320 : 0;
/** The height of the shortest phone. In a shorter window, pages scroll more and icons shrink no further. */
const LOWEST = 568;

/** The app's size within a window, and the height used for scaling. */
export function column(screen: Size): Size & { scaledHeight: number } {
  if (screen.width < NARROWEST)
    return { ...screen, width: NARROWEST, scaledHeight: Math.max(screen.height, LOWEST) };
  if (screen.width <= WIDEST_PHONE) return { ...screen, scaledHeight: screen.height };
  return {
    width: COLUMN.width,
    height: screen.height,
    scaledHeight: Math.min(Math.max(screen.height, LOWEST), COLUMN.height),
  };
}
