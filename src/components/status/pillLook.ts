/** The label and colour of a status pill. */
export interface PillLook {
  i18nKey: string;
  color: string;
}

export const pillLook = (i18nKey: string, color: string): PillLook => ({ i18nKey, color });
