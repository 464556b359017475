import { MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { isDroppin, isGuest, UpsertGolfInfo } from '~/components/participants';
import { UpsertReservedSpotComponent } from '../UpsertReservedSpotComponent';
import { SheetPage } from '../SheetPage';
import type { ContentProps } from './ParticipantSheet';

/** The editor of a guest or a reserved spot, or of a golfer's tee time and caddie. */
export const RolesActionSheetSubOptions = observer(({ sheet, participant }: ContentProps) => {
  const { draft, onChangeDraft } = sheet;
  const { meet } = sheet.tab;
  return (
    <SheetPage error={sheet.error}>
      {sheet.subType === 'details' ? (
        <UpsertReservedSpotComponent
          context={isGuest(participant) ? MeetParticipantType.PlusOne : MeetParticipantType.Reserved}
          bringer={participant.reference}
          isDroppin={isDroppin(meet, participant)}
          meet={meet}
          spot={draft}
          onChange={onChangeDraft}
        />
      ) : (
        <UpsertGolfInfo
          meet={meet}
          teeTime={draft.slot ?? null}
          jersey={draft.jersey ?? null}
          onChangeTeeTime={(slot) => onChangeDraft({ slot })}
          onChangeJersey={(jersey) => onChangeDraft({ jersey })}
          style={styles.golf}
        />
      )}
    </SheetPage>
  );
});

const styles = StyleSheet.create({
  golf: { paddingHorizontal: scale(16), paddingBottom: verticalScale(24) },
});
