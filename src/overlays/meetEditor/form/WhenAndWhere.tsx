import { observer } from 'mobx-react-lite';
import { Platform } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { pickDate } from '~/components/dates/pickDate';
import { ChoiceRow, DurationRow, PlaceRow, TeeTimes } from '~/components/activityForm';
import { RowGroup, Setting } from '~/components/forms';
import { systemAlert } from '~/platform/system-alert';
import type { MeetEditor } from './MeetEditor';

function pickStart(editor: MeetEditor): void {
  const { meet } = editor;
  editor.proposeStart();
  pickDate({
    mode: meet.isGolfTeeTime ? 'date' : 'datetime',
    date: meet.startDateTimeLocalMoment.toDate(),
    timezone: meet.community?.timezone,
    minimumDate: new Date(),
    maximumDate: Platform.OS === 'android' ? getMoment().add(1, 'year').toDate() : undefined,
    onConfirm(date) {
      if (!editor.setStart(date)) systemAlert('', i18n.s('UpsertMeetOverlay:meet_past_err'));
    },
  });
}

const repeatChoices = () =>
  [0, 1, 2, 3, 4].map((weeks) => ({
    value: weeks,
    text: weeks ? i18n.s(`UpsertMeetOverlay:repeat_${weeks}`) : i18n.s('common:no'),
  }));

/** Start, duration or tee times, place and repeats. Times are those of the meet's community. */
export const WhenAndWhere = observer(({ editor }: { editor: MeetEditor }) => {
  const { meet } = editor;
  const { isGolfTeeTime: isGolf, startDateTime, startDateTimeLocalMoment: start } = meet;
  const patterns = [i18n.s('datetime:day_format'), ...(isGolf ? [] : [i18n.s('datetime:time_format')])];
  const isLocalTime = start.timeOfDay() === start.tz().timeOfDay();
  return (
    <RowGroup>
      <Setting
        icon="ico-calendar"
        placeholder={isGolf ? i18n.s('common:select_date') : i18n.s('common:select_datetime')}
        name={startDateTime ? capitalize(start.format(patterns.join(', '))) : null}
        // After a trip, the town may still be that of the trip.
        detail={isLocalTime ? null : meet.community?.name}
        isValidError={editor.hasError('start')}
        action={() => pickStart(editor)}
      />
      {isGolf && startDateTime > 0 && (
        <TeeTimes
          slots={meet.slots}
          day={startDateTime}
          timezone={meet.community?.timezone}
          hasError={editor.hasError('teeTimes')}
          onChange={(slots) => (meet.slots = slots)}
        />
      )}
      {!isGolf && (
        <DurationRow
          value={meet.duration}
          hasError={editor.hasError('duration')}
          onChange={(seconds) => (meet.duration = seconds)}
        />
      )}
      <PlaceRow
        onCommunity={editor.selectCommunity}
        communityId={meet.communityId}
        location={meet.location}
        isToBeDetermined={editor.isPlaceUndetermined}
        hasError={editor.hasError('place')}
        onChange={editor.setPlace}
      />
      {!editor.isEditing && (
        <ChoiceRow
          icon="ico-schedule"
          title={i18n.s('UpsertMeetOverlay:repeat_title')}
          choices={repeatChoices()}
          value={meet.repeatCount ?? 0}
          onChange={editor.setRepeats}
        />
      )}
    </RowGroup>
  );
});
