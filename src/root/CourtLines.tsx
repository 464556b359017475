/** On phones the app fills the whole screen. */
export const CourtLines = () => null;
