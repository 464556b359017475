import { PICKLEBALL_SPORT_ID } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import {
  AudienceGroup,
  CancellationFreezeRow,
  DuprSection,
  FeeRow,
  JoiningGroup,
  MeetTypeRow,
  PrivacyRow,
} from '~/components/activityForm';
import { RowGroup } from '~/components/forms';
import type { ScheduleEditor } from './ScheduleEditor';

/** What every meet of the schedule will be like, in the same groups as the meet form. */
export const UpsertScheduleMeetDetailsComponent = observer(({ editor }: { editor: ScheduleEditor }) => {
  const { schedule, club, isListing } = editor;
  const players = {
    value: schedule.numPlayers,
    min: 2,
    hasError: editor.hasError('players'),
    onChange: (count: number) => (schedule.numPlayers = count),
  };
  return (
    <>
      <RowGroup>
        {!club.isExternal && (
          <MeetTypeRow value={schedule.meetType} onChange={(type) => (schedule.meetType = type)} />
        )}
        <PrivacyRow hasClub value={schedule.privacy} onChange={(privacy) => (schedule.privacy = privacy)} />
      </RowGroup>
      <AudienceGroup
        draft={schedule}
        sport={club.sport}
        players={schedule.isGolfTeeTime ? undefined : players}
      />
      <RowGroup title={i18n.s('common:details')}>
        <FeeRow draft={schedule} community={club.community} />
        {!isListing && (
          <CancellationFreezeRow
            value={schedule.cancellationThreshold}
            onChange={(seconds) => (schedule.cancellationThreshold = seconds)}
          />
        )}
      </RowGroup>
      <JoiningGroup
        draft={schedule}
        isListing={isListing}
        notifications={{ value: schedule.notifications, onChange: (isOn) => (schedule.notifications = isOn) }}
      />
      {!isListing && club.sportId === PICKLEBALL_SPORT_ID && <DuprSection draft={schedule} />}
    </>
  );
});
