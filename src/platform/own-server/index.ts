import Constants from 'expo-constants';

/** In development the machine that sends the program to the phone also runs the back end. */
const machine = Constants.expoConfig?.hostUri?.split(':')[0] ?? 'localhost';

/** Where the back end stands when the build names no other. */
export const ownServer = `http://${machine}:8080`;
