import Constants from 'expo-constants';
import { Platform } from 'react-native';

/** Android's maps end an app that was built without a key. See `app.config.js`. */
export const hasMap = Platform.OS !== 'android' || Constants.expoConfig?.extra?.hasAndroidMap === true;
