/*
 * Defines the form rows for gender, age group, privacy and cancellation freeze. Each one passes
 * its value and change handler through to `ChoiceRow` and adds the icon, the texts and the list of
 * choices.
 */
import { MeetAgeGroup, MeetGender, MeetPrivacy } from 'contract';
import i18n from '~/common/i18n';
import type { ValueProps } from './ActivitySettings';
import { ChoiceRow } from './ChoiceRow';

/**
 * The choice that stores null. It is a function so that the text is looked up on each render, not
 * once when the module loads.
 */
const anyone = () => ({ value: null, text: i18n.s('UpsertMeetOverlay:no_restriction') });

export const GenderRow = (props: ValueProps<MeetGender | null>) => (
  <ChoiceRow
    {...props}
    icon="ico-gender"
    title={i18n.s('common:gender')}
    question={i18n.s('UpsertMeetOverlay:gender_title')}
    choices={[
      ...[MeetGender.Coed, MeetGender.Female, MeetGender.Male].map((value) => ({
        value,
        text: i18n.s(`common:gender.${value}`),
      })),
      anyone(),
    ]}
  />
);

/**
 * The summary leaves out the age range that the choices show. With no age group it is undefined,
 * as there is no key to translate.
 */
export const AgeGroupRow = (props: ValueProps<MeetAgeGroup | null>) => (
  <ChoiceRow
    {...props}
    icon="ico-user"
    title={i18n.s('common:age_group')}
    question={i18n.s('UpsertMeetOverlay:age_group_title')}
    summary={props.value ? i18n.s(`common:age.${props.value}`) : undefined}
    choices={[
      { value: MeetAgeGroup.Adult, text: `${i18n.s('common:age.A')} (18 - 55)` },
      { value: MeetAgeGroup.Junior, text: `${i18n.s('common:age.J')} (${i18n.s('common:under')} 18)` },
      { value: MeetAgeGroup.Senior, text: `${i18n.s('common:age.S')} (${i18n.s('common:above')} 55)` },
      anyone(),
    ]}
  />
);

/**
 * `hasClub` is split off so that it does not reach `ChoiceRow`. It changes only the description of
 * the private choice, not the value stored.
 */
export const PrivacyRow = ({ hasClub, ...props }: ValueProps<MeetPrivacy> & { hasClub: boolean }) => (
  <ChoiceRow
    {...props}
    icon={props.value === MeetPrivacy.Public ? 'ico-globe' : 'ico-lock'}
    title={i18n.s('UpsertMeetOverlay:privacy')}
    question={i18n.s('UpsertMeetOverlay:choose_privacy_title')}
    choices={[
      {
        value: MeetPrivacy.Public,
        text: i18n.s('UpsertMeetOverlay:create_public_meet_option'),
        description: i18n.s('UpsertMeetOverlay:create_public_meet_description_option'),
      },
      {
        value: MeetPrivacy.Private,
        text: i18n.s('UpsertMeetOverlay:create_private_meet_option'),
        description: hasClub
          ? i18n.s('UpsertMeetOverlay:create_private_group_meet_description_option')
          : i18n.s('UpsertMeetOverlay:create_private_meet_description_option'),
      },
    ]}
  />
);

/**
 * Offered in hours but stored in seconds: choosing 2 stores 7200, and the summary divides by 3600
 * to get 2 again. A stored 10800 would still read as 3 hours, though no choice matches it.
 */
const FREEZE_HOURS = [0, 2, 4, 6, 8, 12, 24];

/**
 * 0 is falsy and so reads as "none".
 */
const freezeText = (hours: number) =>
  hours ? i18n.s('UpsertMeetOverlay:cancellation_freeze_hours', { hours }) : i18n.s('UpsertMeetOverlay:none');

/** The value is in seconds before the start; 0 for no freeze. */
export const CancellationFreezeRow = (props: ValueProps<number>) => (
  <ChoiceRow
    {...props}
    icon="ico-timer-check"
    title={i18n.s('UpsertMeetOverlay:choose_cancellation_freeze_title')}
    summary={freezeText(props.value / 3600)}
    choices={FREEZE_HOURS.map((hours) => ({ value: hours * 3600, text: freezeText(hours) }))}
  />
);
