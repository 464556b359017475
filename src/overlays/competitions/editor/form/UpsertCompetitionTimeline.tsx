/*
 * Lists the dates of registration and the duration, each as a row that opens an editor for its
 * value. The three dates go through `timeProps`, which pairs the formatted draft value with the
 * call that picks a new one, while the duration opens a pane. Rows get finished texts, and an
 * empty text is the one sign of a missing value: it decides the red title, the error mark, the add
 * or edit label and whether the delete button shows.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { convertDaysWeeksString, formatDateFromUnix } from '~/common/time';
import { Band } from '~/components/details/Band';
import { Colors, IconButton, scale, Text, Touchable, verticalScale, ErrorMark } from '~/components/ui';
import type { CompetitionEditor } from '../CompetitionEditor';
import { UpsertCompetitionModalType } from '../panes/PaneValues';
import { DatetimePickerType, pickTime } from '../times';

/** The registration dates and the duration, in the community's zone. */
export const UpsertCompetitionTimeline = observer(({ editor }: { editor: CompetitionEditor }) => {
  // The draft is read here and in `timeProps` during this component's render, which is what makes
  // MobX redraw the timeline when a date or the duration changes.
  const { draft, panes, showHighlightedRed } = editor;
  const pattern = i18n.s('UpsertCompetitionOverlay:timeline_date_time_format');
  // Builds the `value` and `action` props of a date row. The spread comes last in each row, so
  // these two would replace props of the same name given before it.
  const timeProps = (type: DatetimePickerType) => {
    // The picker type doubles as the name of the draft field, so a value of `DatetimePickerType`
    // must match a date field of the draft.
    const time = draft[type];
    return {
      value: time ? formatDateFromUnix(time, draft.community?.timezone, pattern) : '',
      action: () => pickTime(draft, type),
    };
  };
  // The early bird row is not given `showHighlightedRed`, so it is never marked as missing.
  // Deleting its date sets the field to null, and `FeeValues.isShown` then hides the early bird
  // amounts in the fee pane.
  return (
    <Band>
      <Text type="section" role="heading">
        {i18n.s('UpsertCompetitionTutorialComponent:registration_title')}
      </Text>
      <UpsertCompetitionTimelineRow
        char="R"
        title={i18n.s('UpsertCompetitionOverlay:registration_open')}
        showHighlightedRed={showHighlightedRed}
        {...timeProps(DatetimePickerType.RegistrationOpen)}
      />
      <UpsertCompetitionTimelineRow
        char="E"
        title={i18n.s('UpsertCompetitionOverlay:early_bird_deadline')}
        isOptional
        deleteAction={() => (draft.registrationEarlyBirdDeadline = null)}
        {...timeProps(DatetimePickerType.EarlyBirdDeadline)}
      />
      <UpsertCompetitionTimelineRow
        char="C"
        title={i18n.s('UpsertCompetitionOverlay:registration_deadline')}
        showHighlightedRed={showHighlightedRed}
        {...timeProps(DatetimePickerType.RegistrationDeadline)}
      />
      <UpsertCompetitionTimelineRow
        char="D"
        title={i18n.s('UpsertCompetitionOverlay:duration')}
        showHighlightedRed={showHighlightedRed}
        value={draft.duration ? convertDaysWeeksString(draft.duration) : ''}
        action={() => panes.open(UpsertCompetitionModalType.DurationPicker)}
      />
    </Band>
  );
});

/**
 * The contract between the timeline and its rows: the row gets texts and callbacks and knows
 * nothing of the draft.
 */
interface RowProps {
  char: string;
  title: string;
  /** Empty while it is not set. */
  value: string;
  /**
   * Adds the "optional" note beside the title, but only while the value is empty.
   */
  isOptional?: boolean;
  /**
   * Asks for the error look, which still needs an empty `value` to appear.
   */
  showHighlightedRed?: boolean;
  action: () => void;
  /**
   * Without it the row has no delete button. With it the button shows only while there is a value
   * to delete.
   */
  deleteAction?: () => void;
}

/**
 * A plain component and not an observer, which works because it receives strings that the parent
 * has already read from the draft. The delete button is a sibling of the touchable and not its
 * child, so a press on it does not also run `action`.
 */
const UpsertCompetitionTimelineRow = ({
  char,
  title,
  value,
  isOptional,
  showHighlightedRed,
  action,
  deleteAction,
}: RowProps) => (
  <View style={styles.row}>
    <Touchable onPress={action} style={styles.content}>
      <View aria-hidden style={styles.badge}>
        <Text size={13} weight={700} color={Colors.DARKGRAY}>
          {char}
        </Text>
      </View>
      <View style={styles.texts}>
        <Text size={14} weight={700} color={showHighlightedRed && !value ? Colors.RED : Colors.BLACK}>
          {title}
          {isOptional && !value && <Text type="note">{` (${i18n.s('common:optional')})`}</Text>}
        </Text>
        {showHighlightedRed && !value && <ErrorMark isMissing />}
        {value ? <Text type="note">{value}</Text> : null}
      </View>
      <Text size={13} weight={700} color={Colors.BLUE}>
        {i18n.s(value ? 'common:edit' : 'common:add')}
      </Text>
    </Touchable>
    {deleteAction && value ? (
      <IconButton
        icon="ico-trash"
        size={18}
        color={Colors.RED}
        label={`${i18n.s('common:delete')}: ${title}`}
        onPress={deleteAction}
      />
    ) : null}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginTop: verticalScale(4) },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12), minHeight: scale(44) },
  badge: {
    width: scale(34),
    height: scale(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(17),
    backgroundColor: Colors.WHITEGRAY,
  },
  texts: { flex: 1 },
});
