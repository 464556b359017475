import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { displayName, isDroppin, isGuest, MeetParticipantTags } from '~/components/participants';
import { BottomPopup } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';
import { SheetBand } from '../ChoiceRow';
import { CourtContent } from './CourtContent';
import { GolfTeeTimeContent } from './GolfTeeTimeContent';
import type { ContentProps, ParticipantSheet } from './ParticipantSheet';
import { ReceiptLink } from './ReceiptLink';
import { RolesActionSheetHeaderComponent } from './RolesActionSheetHeaderComponent';
import { RolesActionSheetSubOptions } from './RolesActionSheetSubOptions';
import { RolesContentStatus } from './RolesContentStatus';
import { RolesRoles } from './RolesRoles';
import { sheetContents } from './sheetRules';
import { TeamContent } from './TeamContent';

function subPageTitle({ subType, tab }: ParticipantSheet, participant: MeetParticipant): string {
  if (subType === 'tee_time_and_caddy') return i18n.s('MeetParticipantRolesActionSheet:tee_time_and_caddy');
  if (tab.actions.isOwnGuest(participant))
    return i18n.s('MeetParticipantRolesActionSheet:edit_request_plus_one');
  if (isGuest(participant)) return i18n.s('MeetParticipantRolesActionSheet:edit_plus_one');
  const key = isDroppin(tab.meet, participant) ? 'edit_droppin' : 'edit_reserve_spot';
  return i18n.s(`MeetParticipantRolesActionSheet:${key}`);
}

/** The sheet on one participant. Everybody sees its header; hosts and the collector manage the participant below. */
export const RolesActionSheetComponent = observer(({ sheet }: { sheet: ParticipantSheet }) => {
  const { participant, subType } = sheet;
  if (!participant) return null;
  const frame = { dismissible: true, visible: sheet.visible, onClose: sheet.close };
  if (!subType)
    return (
      <BottomPopup
        {...frame}
        title={displayName(sheet.tab.meet, participant)}
        header={<RolesActionSheetHeaderComponent sheet={sheet} participant={participant} />}
        content={<MainContents sheet={sheet} participant={participant} />}
      />
    );
  const lacksTeeTime = subType === 'tee_time_and_caddy' && sheet.draft.slot == null;
  return (
    <BottomPopup
      {...frame}
      title={subPageTitle(sheet, participant)}
      isShowSubType
      onBack={sheet.onCloseSubOptions}
      headerCta={{
        text: i18n.s('common:save'),
        action: sheet.onSave,
        disabled: lacksTeeTime || sheet.isSaving,
      }}
      content={<RolesActionSheetSubOptions sheet={sheet} participant={participant} />}
    />
  );
});

const MainContents = observer((props: ContentProps) => {
  const { sheet, participant } = props;
  const { meet, now } = sheet.tab;
  const shows = sheetContents(meet, participant, now);
  return (
    <ScrollView>
      {shows.roles && <RolesRoles {...props} />}
      {shows.status && <RolesContentStatus {...props} />}
      {shows.golf && <GolfTeeTimeContent {...props} />}
      {shows.team && <TeamContent {...props} />}
      {shows.court && <CourtContent {...props} />}
      {shows.tagsAndReceipt && (
        <>
          <SheetBand title={i18n.s('MeetParticipantRolesActionSheet:tags')}>
            <View style={styles.tags}>
              <MeetParticipantTags meet={meet} meetParticipant={participant} onUpdate={sheet.onTagsUpdated} />
            </View>
          </SheetBand>
          <ReceiptLink sheet={sheet} />
        </>
      )}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  tags: { paddingHorizontal: scale(16), paddingVertical: verticalScale(2) },
});
