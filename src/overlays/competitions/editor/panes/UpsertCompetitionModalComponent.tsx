/*
 * Chooses the title and the content from a table by the open pane's type and puts them in one
 * shared bottom sheet. The header button runs `panes.confirm` and dismissal runs `panes.close`, so
 * the sheet itself decides nothing about the draft. It closes when `panes.visible` turns false,
 * which a refused fee prevents.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { FormScroll } from '~/components/forms';
import { BottomPopup, scale, verticalScale } from '~/components/ui';
import { type PaneValues, UpsertCompetitionModalType as Pane } from './PaneValues';
import { UpsertCompetitionFormDurationPickerComponent } from './UpsertCompetitionFormDurationPickerComponent';
import { UpsertCompetitionLevelRestrictionsComponent } from './UpsertCompetitionLevelRestrictionsComponent';
import { UpsertCompetitionParticipantTypeComponent } from './UpsertCompetitionParticipantTypeComponent';
import { UpsertCompetitionPlayerRestrictionsComponent } from './UpsertCompetitionPlayerRestrictionsComponent';
import { UpsertCompetitionPrivacyComponent } from './UpsertCompetitionPrivacyComponent';
import { UpsertCompetitionRegistrationFeeComponent } from './UpsertCompetitionRegistrationFeeComponent';

/**
 * Pairs each pane type with its title key and its component. Every component takes just `panes`,
 * which lets the sheet render them all in the same way. The titles are keys and are translated at
 * render.
 */
const PANES = {
  [Pane.DurationPicker]: ['UpsertCompetitionOverlay:duration', UpsertCompetitionFormDurationPickerComponent],
  [Pane.LevelRestrictions]: [
    'UpsertCompetitionOverlay:level_restrictions',
    UpsertCompetitionLevelRestrictionsComponent,
  ],
  [Pane.PlayerRestrictions]: [
    'UpsertCompetitionOverlay:player_restrictions',
    UpsertCompetitionPlayerRestrictionsComponent,
  ],
  [Pane.ParticipantType]: ['MeetDetailOverlay:participants', UpsertCompetitionParticipantTypeComponent],
  [Pane.RegistrationFee]: [
    'UpsertCompetitionOverlay:registration_fee',
    UpsertCompetitionRegistrationFeeComponent,
  ],
  [Pane.Privacy]: ['UpsertMeetOverlay:privacy', UpsertCompetitionPrivacyComponent],
} as const;

/** The sheet that shows one pane of the competition form. */
export const UpsertCompetitionModalComponent = observer(({ panes }: { panes: PaneValues }) => {
  // The capital letter matters: JSX would take a lower-case name for a built-in element. Another
  // type gives another component, so React unmounts the former pane together with its local state.
  const [title, Content] = PANES[panes.type];
  const content = <Content panes={panes} />;
  // `confirm` and `close` are passed without their object, which works because both are bound
  // actions.
  return (
    <BottomPopup
      visible={panes.visible}
      title={i18n.s(title)}
      headerCta={{ text: i18n.s('common:confirm'), action: panes.confirm }}
      onClose={panes.close}
      content={
        // The wheels scroll by themselves.
        panes.type === Pane.DurationPicker ? (
          content
        ) : (
          <FormScroll contentContainerStyle={styles.content}>{content}</FormScroll>
        )
      }
    />
  );
});

/**
 * Applies to the scrolling panes only. The duration wheels are drawn outside `FormScroll` and
 * bring their own margins.
 */
const styles = StyleSheet.create({
  content: { gap: verticalScale(12), padding: scale(16) },
});
