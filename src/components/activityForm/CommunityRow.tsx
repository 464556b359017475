/*
 * Offers the same list of communities in two ways: through ChoiceRow on Android, and through a
 * wheel with previous and next arrows elsewhere. In both, a choice goes to `onChange` at once and
 * the new `value` comes back from the caller. Closing the wheel therefore doesn't undo what was
 * turned to.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { Option } from '~/components/forms';
import { SvgIcon, Tappable } from '~/components/ui';
import stores from '~/stores';
import type { ValueProps } from './ActivitySettings';
import { ChoiceRow } from './ChoiceRow';
import { WheelSheet } from './WheelSheet';

interface Props extends ValueProps<number> {
  hasError?: boolean;
  /** Replaces the standard row. */
  renderRow?: (open: () => void) => ReactNode;
}

/** One of the user's communities, by id: a list on Android, a wheel elsewhere. A choice applies at once. */
export const CommunityRow = observer(({ value, onChange, hasError, renderRow }: Props) => {
  const [isOpen, setOpen] = useState(false);
  const title = i18n.s('common:community');
  const current = Storage.communities.getById(value);
  const own = stores.states.user.communities;
  // The current community may not be one of the user's own. It is then put first, so that it can
  // be shown as selected: with value 7 and own ids 3 and 5 the list is 7, 3, 5. With value 5 it
  // stays 3, 5. An id that the storage doesn't know adds nothing.
  const communities = current && !own.some(({ id }) => id === value) ? [current, ...own] : own;

  if (Platform.OS === 'android') {
    const choices = communities.map(({ id, name }) => ({ value: id, text: name }));
    return <ChoiceRow icon="ico-home" {...{ title, choices, value, onChange, renderRow }} />;
  }

  // `findIndex` gives -1 when the value is not in the list, and the wheel then rests on the first
  // row.
  const chosen = Math.max(
    0,
    communities.findIndex(({ id }) => id === value),
  );
  // A row outside the list is ignored, which stops the arrows at both ends: from row 0, the
  // previous arrow asks for row -1 and finds no community. An empty list is covered in the same
  // way.
  const choose = (row: number) => {
    const community = communities[row];
    if (community) onChange(community.id);
  };
  // Chooses the resting row once more. When no community was set, the wheel already rests on the
  // first one without having reported it, and Done would otherwise close with nothing chosen.
  const done = () => {
    choose(chosen);
    setOpen(false);
  };
  return (
    <>
      {renderRow?.(() => setOpen(true)) ?? (
        <Option
          icon="ico-home"
          title={title}
          value={current?.name}
          hasError={hasError}
          action={() => setOpen(true)}
        />
      )}
      <WheelSheet
        visible={isOpen}
        title={title}
        controls={[-1, 1].map((step) => (
          <Tappable
            key={step}
            aria-label={step < 0 ? i18n.s('UpsertMeetOverlay:previous') : i18n.s('kit:next')}
            onPress={() => choose(chosen + step)}
            style={styles.arrow}
          >
            <SvgIcon name="ico-long-left-arrow" size={20} rotate={step < 0 ? 0 : 180} />
          </Tappable>
        ))}
        rows={communities.map(({ name }) => name)}
        chosen={chosen}
        onChoose={choose}
        confirm={{ label: i18n.s('common:done'), onPress: done }}
        onClose={() => setOpen(false)}
      />
    </>
  );
});

const styles = StyleSheet.create({
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
