/** Browsers cannot control the screen's brightness. */
export const brighten = async () => async () => {};
