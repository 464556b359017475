/**
 * Keeps the case of `face`: 'Bold' gives 'SVN-Poppins-Bold'.
 */
export const familyName = (face: string) => `SVN-Poppins-${face}`;
