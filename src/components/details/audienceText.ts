import type { MeetAgeGroup, MeetGender } from 'contract';
import i18n from '~/common/i18n';

interface Audience {
  gender: MeetGender | null;
  ageGroup: MeetAgeGroup | null;
}

/** Whom an activity is for, such as "Women • Seniors". Empty if it is for everybody. */
export const audienceText = ({ gender, ageGroup }: Audience): string =>
  [gender && i18n.s(`common:gender.${gender}`), ageGroup && i18n.s(`common:age.${ageGroup}`)]
    .filter(Boolean)
    .join(' • ');
