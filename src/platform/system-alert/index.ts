import { Alert } from 'react-native';
import type { AlertButton, SystemAlert } from './SystemAlert';

export type { AlertButton, SystemAlert } from './SystemAlert';

/** Shows a modal alert. */
export function systemAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  Alert.alert(title, message, buttons);
}

/** Does nothing, because phones render alerts natively. */
export function setAlertRenderer(_draw: (alert: SystemAlert) => void): void {}
