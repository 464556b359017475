/** The font family name under which a font face is registered. */
export const familyName = (face: string) => `svn_poppins_${face.toLowerCase()}`;
