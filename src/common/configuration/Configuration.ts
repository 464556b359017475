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

  /** The settings that are safe to log, which excludes the maps key. */
  static get loggable() {
    const { API_BASE_URL, WEB_BASE_URL, FCM_SENDER_ID } = Configuration.settings;
    return { API_BASE_URL, WEB_BASE_URL, FCM_SENDER_ID };
  }

  static async init(): Promise<void> {
    // The bundler inlines these values, and only where the variable's name is written out in full.
    const API_BASE_URL = process.env.EXPO_PUBLIC_API_BASE_URL || `${ownServer}/api`;
    // By default the back end also serves the website and the place search.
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
