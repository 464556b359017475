import { observer } from 'mobx-react-lite';
import { ScrollView } from 'react-native';
import i18n from '~/common/i18n';
import { AlertBox, BottomPopup } from '~/components/ui';
import { UpsertReservedSpotComponent } from '../UpsertReservedSpotComponent';
import { SheetPage } from '../SheetPage';
import { SheetRow } from '../SheetRow';
import { BulkActionsComponent } from './BulkActionsComponent';
import type { HostOptions } from './HostOptions';
import { ListGroupMembers } from './ListGroupMembers';
import { optionRows, reserveTitle } from './optionRows';

interface Props {
  options: HostOptions;
}

const LONGEST_CLUB_NAME = 24;

function titleOf(options: HostOptions): string {
  const { subType, tab } = options;
  if (!subType) return tab.meet.name;
  if (subType === 'BulkActions') return i18n.s('MeetDetailParticipantsComponent:tag_participants_title');
  if (subType !== 'ListClubMembers') return reserveTitle(options);
  const name = tab.meet.groupRef?.name ?? i18n.s('common:unknown');
  const group = name.length > LONGEST_CLUB_NAME ? `${name.slice(0, LONGEST_CLUB_NAME)}…` : name;
  return i18n.s('MeetDetailParticipantsComponent:group_name_member', { group });
}

/** The sheet that opens from the confirmed section's header and from an open place. */
export const ConfirmedParticipantsOptions = observer(({ options }: Props) => {
  const { subType } = options;
  const reserve = {
    text: i18n.s(`MeetDetailParticipantsComponent:${options.allowAddDroppin ? 'add' : 'reserve'}`),
    action: options.onReserveSpot,
    disabled: !options.isSpotValid,
  };
  const type = options.allowAddDroppin
    ? i18n.s('MeetDetailParticipantsComponent:droppin').toLowerCase()
    : i18n.s('MeetDetailParticipantsComponent:reservation');
  return (
    <>
      <AlertBox
        visible={options.fullAlertButtons !== null}
        title={i18n.s('MeetDetailParticipantsComponent:add_reserved_on_full_title_alert', { type })}
        buttons={options.fullAlertButtons ?? []}
        onClose={options.onCloseAlert}
      />
      <BottomPopup
        dismissible
        visible={options.visible}
        onClose={options.close}
        title={titleOf(options)}
        isShowSubType={subType !== null}
        onBack={options.onBack}
        headerCta={subType === 'AddOutsider' ? reserve : undefined}
        content={<Content options={options} />}
      />
    </>
  );
});

const Content = observer(({ options }: Props) => {
  const { bulk, error, subType, tab } = options;
  if (subType === 'AddOutsider')
    return (
      <SheetPage error={error}>
        <UpsertReservedSpotComponent
          meet={tab.meet}
          isDroppin={options.allowAddDroppin}
          spot={options.spot}
          onChange={options.onChangeSpot}
        />
      </SheetPage>
    );
  if (subType === 'ListClubMembers')
    return (
      <SheetPage error={error}>
        <ListGroupMembers
          meet={tab.meet}
          isDroppin={options.allowAddDroppin}
          onPushConfirmClubMember={options.onReserveGroupMember}
          onAddNameAsReservedSpot={options.onAddNameAsReservedSpot}
        />
      </SheetPage>
    );
  if (bulk)
    return (
      <SheetPage error={error}>
        <BulkActionsComponent tab={tab} bulk={bulk} onBulkActions={options.onBulkActions} />
      </SheetPage>
    );
  return (
    <ScrollView>
      {optionRows(options).map((row) => (
        <SheetRow key={row.text} {...row} />
      ))}
    </ScrollView>
  );
});
