/*
 * Offers the age group and the gender as two segment controls that write to the working copy in
 * `panes`, where null means no restriction.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { Segments } from '../../formControls';
import type { PaneValues } from './PaneValues';

/**
 * The codes are both the stored values and the ends of the translation keys, so a new one needs
 * its texts as well.
 */
const AGE_GROUPS = ['A', 'J', 'S'] as const;
/**
 * Looking the working value up in this list gives undefined for null, so no segment is selected.
 */
const GENDERS = ['C', 'M', 'F'] as const;

/** A second tap on the selected option lifts the restriction. */
export const UpsertCompetitionPlayerRestrictionsComponent = observer(({ panes }: { panes: PaneValues }) => (
  <>
    <Segments
      showLabel
      label={i18n.s('common:age_group')}
      options={AGE_GROUPS.map((value) => ({
        value,
        label: i18n.s(`common:age.${value}`),
        note: i18n.s(`common:age.${value}.description`),
      }))}
      value={AGE_GROUPS.find((code) => code === panes.ageGroup)}
      onChange={(code) => (panes.ageGroup = code === panes.ageGroup ? null : code)}
    />
    <Segments
      showLabel
      label={i18n.s('common:gender')}
      options={GENDERS.map((value) => ({ value, label: i18n.s(`common:gender.${value}`) }))}
      value={GENDERS.find((code) => code === panes.gender)}
      onChange={(code) => (panes.gender = code === panes.gender ? null : code)}
    />
  </>
));
