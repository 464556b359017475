type Size = { width: number; height: number };

/** No phone is wider. Beyond it the app stands as one column of a usual phone's size. */
const WIDEST_PHONE = 480;
const COLUMN = { width: 390, height: 844 };
/** No phone is lower. In a window that is, the page scrolls more, and its icons keep their size. */
const LOWEST = 568;

/** The app's own size in a window, with the height that sizes are computed from. */
export function column(screen: Size): Size & { scaledHeight: number } {
  if (screen.width <= WIDEST_PHONE) return { ...screen, scaledHeight: screen.height };
  return {
    width: COLUMN.width,
    height: screen.height,
    scaledHeight: Math.min(Math.max(screen.height, LOWEST), COLUMN.height),
  };
}
