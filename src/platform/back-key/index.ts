import { BackHandler } from 'react-native';

/** The way back that the system offers: the back key of an Android phone, the back button of a browser. */
export const backKey = {
  /**
   * Asks on each press; false leaves the press to the system, which closes the app. A keyboard has a key of its own that
   * only closes what is open.
   */
  listen(onPress: () => boolean, _onEscape: () => void): () => void {
    const subscription = BackHandler.addEventListener('hardwareBackPress', onPress);
    return () => subscription.remove();
  },

  /** Shows where the app stands, where there is a place to show it. */
  showAddress(_uri: string): void {},
};
