/** Only browsers have a window around the app. */
export const BrowserWindow = () => null;
