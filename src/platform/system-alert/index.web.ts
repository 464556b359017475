import type { AlertButton, SystemAlert } from './SystemAlert';

export type { AlertButton, SystemAlert } from './SystemAlert';

let draw: ((alert: SystemAlert) => void) | undefined;
const waiting: SystemAlert[] = [];

/** Shows a modal alert. */
export function systemAlert(title: string, message?: string, buttons: AlertButton[] = []): void {
  const alert = { title, message, buttons };
  if (draw) draw(alert);
  else waiting.push(alert);
}

/** `window.alert` blocks the whole page, so the root view renders alerts instead. */
export function setAlertRenderer(drawAlert: (alert: SystemAlert) => void): void {
  draw = drawAlert;
  for (const alert of waiting.splice(0)) draw(alert);
}
