/*
 * Shows up to three switches. Approval and guests are written straight to the draft, while
 * notifications go through the caller. For a listing the first two are hidden, but their values in
 * the draft stay unchanged.
 */
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { RowGroup, SwitchRow } from '~/components/forms';
import type { ActivitySettings, ValueProps } from './ActivitySettings';

interface Props {
  /**
   * `autoApproval` can also be turned on by the level gate and the DUPR requirement, so the switch
   * may move without being touched.
   */
  draft: Pick<ActivitySettings, 'autoApproval' | 'allowPlusOne'>;
  /** Nobody joins a listing, so it only has the notifications switch. */
  isListing: boolean;
  notifications: ValueProps<boolean>;
}

/** The switches for approval, guests and notifications. */
export const JoiningGroup = observer(({ draft, isListing, notifications }: Props) => (
  <RowGroup>
    {!isListing && (
      <SwitchRow
        icon="ico-check-circle"
        title={i18n.s('UpsertMeetOverlay:auto_approval')}
        value={draft.autoApproval}
        onChange={(isOn) => (draft.autoApproval = isOn)}
      />
    )}
    {!isListing && (
      <SwitchRow
        icon="ico-plus-fill"
        title={i18n.s('UpsertMeetOverlay:allow_plus_one')}
        value={draft.allowPlusOne}
        onChange={(isOn) => (draft.allowPlusOne = isOn)}
      />
    )}
    <SwitchRow icon="ico-bell" title={i18n.s('UpsertMeetOverlay:notify')} {...notifications} />
  </RowGroup>
));
