import { ownServer } from '~/platform/own-server';

export interface Settings {
  API_BASE_URL: string;
  WEB_BASE_URL: string;
  FCM_SENDER_ID: string;
  MAPS_BASE_URL: string;
  MAPS_API_KEY: string;
  DUPR_BASE_URL: string;
  VENMO_BASE_URL: string;
  PAYPAL_BASE_URL: string;
}

/** The settings of the build. */
export class Configuration {
  static settings = {} as Readonly<Settings>;

  /** What may stand in the log: the maps key may not. */
  static get loggable() {
    const { API_BASE_URL, WEB_BASE_URL, FCM_SENDER_ID } = Configuration.settings;
    return { API_BASE_URL, WEB_BASE_URL, FCM_SENDER_ID };
  }

  static async init(): Promise<void> {
    // The bundler puts in the values, and finds only variables that are written out in full.
    const API_BASE_URL = process.env.EXPO_PUBLIC_API_BASE_URL || `${ownServer}/api`;
    // The back end also serves the site and finds places.
    const { origin } = new URL(API_BASE_URL);
    Configuration.settings = {
      API_BASE_URL,
      WEB_BASE_URL: process.env.EXPO_PUBLIC_WEB_BASE_URL || origin,
      FCM_SENDER_ID: process.env.EXPO_PUBLIC_FCM_SENDER_ID || '',
      MAPS_BASE_URL: process.env.EXPO_PUBLIC_MAPS_BASE_URL || origin,
      DUPR_BASE_URL: process.env.EXPO_PUBLIC_DUPR_BASE_URL || origin,
      MAPS_API_KEY: process.env.EXPO_PUBLIC_MAPS_API_KEY || '',
      VENMO_BASE_URL: process.env.EXPO_PUBLIC_VENMO_BASE_URL || 'https://venmo.com',
      PAYPAL_BASE_URL: process.env.EXPO_PUBLIC_PAYPAL_BASE_URL || 'https://paypal.me',
    };
  }
}
