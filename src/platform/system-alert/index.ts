import { Alert } from 'react-native';
import type { AlertButton, SystemAlert } from './SystemAlert';

export type { AlertButton, SystemAlert } from './SystemAlert';

/** Says something that the person has to answer before going on. */
export function systemAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  Alert.alert(title, message, buttons);
}

/** Phones draw their own. */
export function drawAlertsWith(_draw: (alert: SystemAlert) => void): void {}
