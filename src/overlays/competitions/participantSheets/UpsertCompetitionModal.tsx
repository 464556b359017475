/*
 * Draws one popup whose content, title and header follow from the state in `sheets`. The open
 * page's key is looked up in PAGES, and the entry found there says which component to show, how to
 * title it, whether it scrolls by itself and whether a tap outside may close it. Each page gets
 * the same `sheets` and competition, so pages share state through `sheets` and move on by calling
 * its methods. The notes editor is a second popup next to this one, with its own condition for
 * being visible.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BottomPopup, FieldError, safeTopSpace, scale, verticalScale, window } from '~/components/ui';
import { CompetitionTeamModalAssignFreeAgentComponent } from './assign/CompetitionTeamModalAssignFreeAgentComponent';
import {
  AssignSpectatorToTeam,
  InviteSpectatorToTeam,
  UpsertCompetitionAssignFreeAgentToTeamModalComponent,
} from './assign/teamChoices';
import {
  COMPETITION_PARTICIPANTS_MODAL_TYPE as Modal,
  COMPETITION_PARTICIPANTS_SUB_MODAL_TYPE as SubModal,
} from './keys';
import type { ParticipantSheets, SheetProps } from './ParticipantSheets';
import { CompetitionFreeAgentNotesModalComponent } from './person/CompetitionFreeAgentNotesModalComponent';
import { CompetitionPlayerRoleSettings } from './person/CompetitionPlayerRoleSettings';
import { PersonHeader } from './person/PersonHeader';
import { RemoveParticipantOptions } from './person/RemoveParticipantOptions';
import { RemoveReservedOptionsModalComponent } from './person/RemoveReservedOptionsModalComponent';
import { ReservedSpotForm } from './person/ReservedSpotForm';
import { CompetitionParticipantsRandomizePools } from './pools/CompetitionParticipantsRandomizePools';
import { CompetitionParticipantsSetPools } from './pools/CompetitionParticipantsSetPools';
import { CompetitionParticipantsParticipantPools, CompetitionSeedSettings } from './pools/drawSettings';
import { AddTeamMemberOptions } from './team/AddTeamMemberOptions';
import { CompetitionLeaveTeamOptions } from './team/CompetitionLeaveTeamOptions';
import { CompetitionYourTeamSettings } from './team/CompetitionYourTeamSettings';
import { entryName, personName, text } from './texts';

/**
 * An entry with neither flag is wrapped in a ScrollView and can be dismissed by a tap outside.
 */
interface Page {
  Content: ComponentType<SheetProps>;
  /** Without one, the sheet is headed by its person or team. */
  title?: (sheets: ParticipantSheets) => string;
  /** The content is a list that scrolls by itself. */
  isList?: boolean;
  /** A tap beside the sheet does not close it. */
  isForm?: boolean;
}

const reservedSpot: Page = {
  Content: ReservedSpotForm,
  // One page serves both cases: with a person selected the title speaks of editing, without one of
  // reserving a new spot.
  title: ({ person }) => (person ? text('edit_reserved_info') : i18n.s('common:reserve_spot')),
  isForm: true,
};

/**
 * The Record type makes a missing page a compile error when a key is added to either table. Both
 * tables share this one object, so an equal value in the two would make the later entry replace
 * the earlier.
 */
const PAGES: Record<Modal | SubModal, Page> = {
  [Modal.PlayerRoleSettings]: { Content: CompetitionPlayerRoleSettings },
  [Modal.YourTeamSettings]: { Content: CompetitionYourTeamSettings },
  [Modal.EmptySlotOptions]: { Content: AddTeamMemberOptions },
  [Modal.SetPool]: { Content: CompetitionParticipantsSetPools, isList: true },
  [Modal.SeedSettings]: { Content: CompetitionSeedSettings, title: () => text('seed') },
  [Modal.PoolSettings]: {
    Content: CompetitionParticipantsParticipantPools,
    title: () => text('manage_pools'),
  },
  [Modal.UpsertReservedSpot]: reservedSpot,
  [SubModal.UpsertReservedSpot]: reservedSpot,
  [SubModal.AssignPlayer]: {
    Content: CompetitionTeamModalAssignFreeAgentComponent,
    title: () => i18n.s('CompetitionTeamDetailOverlay:assign_player'),
    isList: true,
  },
  [SubModal.FreeAgentAssignToTeam]: { Content: UpsertCompetitionAssignFreeAgentToTeamModalComponent },
  [SubModal.AssignSpectatorToTeam]: { Content: AssignSpectatorToTeam, title: () => text('assign_team') },
  [SubModal.InviteSpectatorToTeam]: {
    Content: InviteSpectatorToTeam,
    title: () => text('invite_spectator_to_team'),
  },
  [SubModal.RandomizePool]: {
    Content: CompetitionParticipantsRandomizePools,
    title: () => text('randomize_pools'),
    isList: true,
  },
  [SubModal.RemoveParticipantOptions]: { Content: RemoveParticipantOptions },
  [SubModal.RemoveReservedOptions]: { Content: RemoveReservedOptionsModalComponent },
  [SubModal.LeaveTeamOptions]: { Content: CompetitionLeaveTeamOptions, title: () => text('leave_team') },
};

/** Shows the sheet that `sheets` has open, and the free agent's notes editor. */
export const UpsertCompetitionModal = observer(({ sheets }: { sheets: ParticipantSheets }) => {
  const { competition, modalType, subModalType, person, teamSelected, error } = sheets;
  // An obsolete sheet counts only while it is visible, so a closed one does not trigger another
  // close.
  const mustClose = sheets.modalVisible && sheets.isObsolete;
  // Closing waits for the effect because it changes state that this render has just read. The
  // effect runs again only when `mustClose` or `sheets` changes.
  useEffect(() => {
    if (mustClose) sheets.onCloseModal();
  }, [mustClose, sheets]);
  // This return has to stay below useEffect: React needs the same hooks in the same order on each
  // render, with or without a competition.
  if (!competition) return null;

  // A sub page wins over the first page, which stays in `modalType` underneath. With
  // 'player_role_settings' and 'remove_participant_options' both set, the remove options show;
  // once the sub type is null, the role settings show again.
  const type = subModalType ?? modalType;
  const page = type && PAGES[type];
  // The person takes precedence over the team when both are selected. The name is used only if the
  // page has no title of its own, and a null left by an absent team becomes undefined at the
  // `title` prop.
  const subject = person
    ? personName(person.participant)
    : teamSelected && entryName(competition, teamSelected);
  // The key empties a form each time it opens.
  const content = page && <page.Content key={sheets.opening} sheets={sheets} competition={competition} />;
  // A list page is placed directly in the content because a virtualized list inside a ScrollView
  // of the same direction loses its windowing. With no page open, `content` is undefined and the
  // popup counts as dismissible.
  return (
    <>
      <BottomPopup
        visible={sheets.modalVisible}
        dismissible={!page?.isForm}
        title={page?.title?.(sheets) ?? subject ?? undefined}
        header={
          person && !page?.title ? <PersonHeader sheets={sheets} competition={competition} /> : undefined
        }
        isShowSubType={subModalType !== null}
        onBack={sheets.onCloseSubModal}
        onClose={sheets.onCloseModal}
        content={
          <View aria-busy={sheets.isBusy} style={styles.content}>
            {error && (
              <View style={styles.error}>
                <FieldError error={error} />
              </View>
            )}
            {page?.isList ? content : <ScrollView keyboardShouldPersistTaps="handled">{content}</ScrollView>}
          </View>
        }
      />
      <CompetitionFreeAgentNotesModalComponent sheets={sheets} competition={competition} />
    </>
  );
});

/**
 * The height limit leaves room for the safe area and the popup's own parts, so a long page scrolls
 * instead of growing past the screen.
 */
const styles = StyleSheet.create({
  content: {
    flexShrink: 1,
    maxHeight: window.height - safeTopSpace - verticalScale(170),
    paddingBottom: verticalScale(12),
  },
  error: { paddingVertical: verticalScale(8), paddingHorizontal: scale(16) },
});
