import { PICKLEBALL_SPORT_ID } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import {
  AudienceGroup,
  CancellationFreezeRow,
  CommunityRow,
  DuprSection,
  FeeRow,
  JoiningGroup,
  MeetTypeRow,
  PrivacyRow,
  UpsertMeetSportsSection,
} from '~/components/activityForm';
import { RowGroup } from '~/components/forms';
import { Text } from '~/components/ui';
import stores from '~/stores';
import { InviteFriendsMeetComponent } from './InviteFriendsMeetComponent';
import type { MeetEditor } from './MeetEditor';
import { NameAndNotes } from './NameAndNotes';
import { UpsertMeetClubSection } from './UpsertMeetClubSection';
import { UpsertMeetParticipantsComponent } from './UpsertMeetParticipantsComponent';
import { WhenAndWhere } from './WhenAndWhere';

/** The blocks of the meet form, top to bottom. */
export const MeetForm = observer(({ editor, inputFocus }: { editor: MeetEditor; inputFocus?: string }) => {
  const { meet, isListing, namesLeftOut } = editor;
  const { sport } = meet;
  const players = {
    value: meet.numPlayers,
    min: editor.minPlayers,
    hasError: editor.hasError('players'),
    onChange: (count: number) => (meet.numPlayers = count),
  };
  return (
    <>
      <UpsertMeetClubSection editor={editor} />
      {sport && (
        <UpsertMeetSportsSection
          sports={editor.sportOptions}
          sport={sport}
          formatId={meet.sportFormatId}
          clubSportId={meet.groupRef?.sportId}
          onSelectSport={editor.selectSport}
          onSelectFormat={editor.selectFormat}
        />
      )}
      <WhenAndWhere editor={editor} />
      <NameAndNotes editor={editor} inputFocus={inputFocus} />
      <AudienceGroup draft={meet} sport={sport} players={meet.isGolfTeeTime ? undefined : players} />
      <UpsertMeetParticipantsComponent editor={editor} />
      {!isListing && <InviteFriendsMeetComponent editor={editor} />}
      {!isListing && namesLeftOut !== '' && (
        <Text type="note">{i18n.s('UpsertMeetOverlay:left_out', { names: namesLeftOut })}</Text>
      )}
      <RowGroup title={i18n.s('common:details')}>
        <MeetTypeRow value={meet.type} onChange={editor.changeType} />
        <PrivacyRow
          hasClub={meet.groups.length > 0}
          value={meet.privacy}
          onChange={(privacy) => (meet.privacy = privacy)}
        />
        {(stores.states.user.communityIds.length > 1 || !meet.communityId) && (
          <CommunityRow
            value={meet.communityId}
            hasError={editor.hasError('community')}
            onChange={editor.selectCommunity}
          />
        )}
        <FeeRow draft={meet} community={meet.community} />
        {!isListing && (
          <CancellationFreezeRow
            value={meet.cancellationThreshold}
            onChange={(seconds) => (meet.cancellationThreshold = seconds)}
          />
        )}
      </RowGroup>
      <JoiningGroup
        draft={meet}
        isListing={isListing}
        notifications={{
          value: editor.sendNotifications,
          onChange: (isOn) => (editor.sendNotifications = isOn),
        }}
      />
      {!isListing && meet.sportId === PICKLEBALL_SPORT_ID && <DuprSection draft={meet} />}
    </>
  );
});
