/** The font family under which a face is loaded and asked for. */
export const familyName = (face: string) => `svn_poppins_${face.toLowerCase()}`;
