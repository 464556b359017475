/*
 * Shows the current type in a row and offers both types in an action sheet. The row's text and the
 * sheet's entries come from the same `options` list, rebuilt on each render, so they agree on what
 * is selected. The component's own state is whether the sheet is open; the type itself belongs to
 * the caller.
 */
import { MeetType } from 'contract';
import { useState } from 'react';
import i18n from '~/common/i18n';
import { Option } from '~/components/forms';
import { ActionSheet } from '~/components/ui';
import stores from '~/stores';
import type { ValueProps } from './ActivitySettings';

/** A meet with sign-ups or a listing. Choosing the current type reports no change. */
export function MeetTypeRow({ value, onChange }: ValueProps<MeetType>) {
  const [isOpen, setOpen] = useState(false);
  const title = i18n.s('UpsertMeetOverlay:meet_feature');
  const option = (type: MeetType, text: string, description: string) => ({
    text,
    description,
    selected: type === value,
    // Closes the sheet in either case, but reports a different type alone, so the caller's handler
    // doesn't run when the current one is tapped.
    action() {
      setOpen(false);
      if (type !== value) onChange(type);
    },
  });
  const options = [
    option(
      MeetType.Managed,
      i18n.s('UpsertMeetOverlay:full_featured_meet'),
      i18n.s('MeetTypeOptionsSharedComponent:full_featured_body'),
    ),
    option(
      MeetType.Listing,
      i18n.s('UpsertMeetOverlay:meet_listing'),
      i18n.s('MeetTypeOptionsSharedComponent:listing_body'),
    ),
  ];
  // The sheet is closed first because its state lives in this row, and navigating doesn't reset
  // it.
  const openTutorial = () => {
    setOpen(false);
    void stores.services.navigation.post('/overlays/help/tutorials/manage-meet', { isInForm: true });
  };
  return (
    <>
      <Option
        icon="ico-write"
        title={title}
        value={options.find(({ selected }) => selected)?.text}
        action={() => setOpen(true)}
      />
      <ActionSheet
        visible={isOpen}
        title={title}
        options={options}
        right={{ text: i18n.s('common:learn_more'), isRegular: true, action: openTutorial }}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
