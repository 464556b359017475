/** Only browser tests drive the app from outside. */
export function connectTestHook(_stores: object): void {}
