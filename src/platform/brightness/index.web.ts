/** No page may touch the screen. */
export const brighten = async () => async () => {};
