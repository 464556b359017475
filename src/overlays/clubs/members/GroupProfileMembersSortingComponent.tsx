/*
 * Lets the viewer choose how the members are grouped and sorted, in a dialog opened by an icon
 * button. The choices go into a local draft first, and the model sees them only when the viewer
 * confirms, so the list behind does not move with each tap. Opening copies the model into the
 * draft, and confirming copies the draft back.
 */
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import {
  BaseStyles,
  Card,
  Colors,
  IconButton,
  type IconName,
  Modal,
  scale,
  SectionTitle,
  SvgIcon,
  Tappable,
  Text,
  TransitionTypes,
} from '~/components/ui';
import { TextLink } from '../shared/TextLink';
import { ClubMembers } from './ClubMembers';
import type { MemberGrouping, MemberOrder } from './memberOrder';

/**
 * The field names must match those of the model, because a confirmed draft is assigned to it as a
 * whole. Null means no choice was made.
 */
interface Choice {
  groupBy: MemberGrouping | null;
  sortBy: MemberOrder | null;
}

/**
 * The constant assertion keeps each value a literal, which lets it be used as a grouping without a
 * cast.
 */
const GROUPINGS = [
  { value: 'gender', icon: 'ico-gender', label: 'common:gender' },
  { value: 'age_group', icon: 'ico-ball-boy', label: 'common:age_group' },
] as const;

const ORDERS = [
  { value: 'joined_at', icon: 'ico-timer', label: 'groups:joined_at' },
  { value: 'alphabetical', icon: 'ico-feed', label: 'groups:alphabetical' },
] as const;

/**
 * One line of the dialog, which keeps no state of its own: the caller says whether it is chosen
 * and what a tap does.
 */
function ChoiceRow({
  icon,
  label,
  isChosen,
  onPress,
}: {
  icon: IconName;
  label: string;
  isChosen: boolean;
  onPress: () => void;
}) {
  const color = isChosen ? Colors.BLUE : Colors.BLACK;
  return (
    <Tappable role="checkbox" aria-checked={isChosen} onPress={onPress} style={styles.row}>
      <SvgIcon name={icon} size={18} color={color} />
      <Text size={14} color={color} style={BaseStyles.flex1}>
        {i18n.s(label)}
      </Text>
      {isChosen && <SvgIcon name="ico-checkmark" size={16} color={color} />}
    </Tappable>
  );
}

/** The button that groups and sorts the members, with its dialog. Choices count once they are applied. */
export const GroupProfileMembersSortingComponent = observer(({ model }: { model: ClubMembers }) => {
  const [isOpen, setOpen] = useState(false);
  // These nulls are placeholders, since opening the dialog replaces them before it is seen.
  const [draft, setDraft] = useState<Choice>({ groupBy: null, sortBy: null });
  const open = () => {
    // Drops whatever was left from a dialog that was closed without confirming.
    setDraft({ groupBy: model.groupBy, sortBy: model.sortBy });
    setOpen(true);
  };
  const apply = () => {
    setOpen(false);
    // One action for both fields, so the rows are worked out once for the new pair and not for a
    // mix of old and new.
    runInAction(() => Object.assign(model, draft));
  };
  const title = i18n.s('groups:group_and_sort');
  // The icon and its colour reflect the grouping alone; a changed order leaves them as they are.
  // In the dialog, tapping a chosen grouping clears it, while an order can only be swapped for the
  // other one. Before any order is picked neither is ticked, although the list then runs by name.
  return (
    <>
      <IconButton
        icon={model.groupBy ? 'ico-filter-fill' : 'ico-filter'}
        size={16}
        color={model.groupBy ? Colors.BLUE : Colors.BLACK}
        label={title}
        onPress={open}
        style={styles.button}
      />
      <Modal
        isVisible={isOpen}
        label={title}
        onRequestClose={() => setOpen(false)}
        animationIn={TransitionTypes.FADE_IN}
        animationOut={TransitionTypes.FADE_OUT}
      >
        <Card style={styles.card}>
          <SectionTitle title={i18n.s('groups:grouping')}>
            <TextLink label={i18n.s('common:set')} onPress={apply} />
          </SectionTitle>
          {GROUPINGS.map(({ value, ...row }) => (
            <ChoiceRow
              key={value}
              {...row}
              isChosen={draft.groupBy === value}
              onPress={() => setDraft({ ...draft, groupBy: draft.groupBy === value ? null : value })}
            />
          ))}
          <SectionTitle title={i18n.s('common:sort')} />
          {ORDERS.map(({ value, ...row }) => (
            <ChoiceRow
              key={value}
              {...row}
              isChosen={draft.sortBy === value}
              onPress={() => setDraft({ ...draft, sortBy: value })}
            />
          ))}
        </Card>
      </Modal>
    </>
  );
});

/**
 * The negative margin pulls the button towards the right edge.
 */
const styles = StyleSheet.create({
  button: { marginRight: -scale(10) },
  card: { marginHorizontal: scale(24), paddingVertical: scale(8) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    minHeight: scale(46),
    paddingHorizontal: scale(16),
  },
});
