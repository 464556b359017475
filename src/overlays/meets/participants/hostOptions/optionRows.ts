import type { IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import type { HostOptions, SubOptionsType } from './HostOptions';

export interface OptionRow {
  text: string;
  icon: IconName;
  hasArrow?: boolean;
  action: () => void;
}

export const reserveTitle = ({ allowAddDroppin }: HostOptions): string =>
  i18n.s(allowAddDroppin ? 'common:add_droppin' : 'common:reserve_spot');

/** The rows of the sheet's first page, or of the choice between a club member and an outsider. */
export function optionRows(options: HostOptions): OptionRow[] {
  const { tab, type, subType } = options;
  const opens = (text: string, icon: IconName, page: SubOptionsType): OptionRow => ({
    text,
    icon,
    hasArrow: true,
    action: () => options.push(page),
  });
  const runs = (key: string, icon: IconName, run: () => unknown): OptionRow => ({
    text: i18n.s(key),
    icon,
    action() {
      options.close();
      run();
    },
  });

  if (subType === 'ReserveSpot')
    return [
      opens(i18n.s('common:add_club_member'), 'ico-people', 'ListClubMembers'),
      opens(i18n.s('common:add_outsider'), 'ico-user', 'AddOutsider'),
    ];
  if (type === 'request-plus-one')
    return [
      runs('MeetDetailParticipantsComponent:share_meet', 'ico-share', tab.onShowShare),
      runs('MeetDetailFooterComponent:request_plus', 'ico-plus', tab.page.askForGuest),
    ];

  const reserveIcon = options.allowAddDroppin ? 'ico-ball-boy' : 'ico-lock';
  const reserve = opens(
    reserveTitle(options),
    reserveIcon,
    tab.meet.groupRef ? 'ReserveSpot' : 'AddOutsider',
  );
  const getMore = runs('common:get_more_players', 'ico-people', tab.onShowShare);
  const canMakeTeams = !tab.isPastCancelled && !tab.isGolf;
  const rows =
    type === 'empty-slot'
      ? [tab.canReserve && reserve, getMore]
      : [
          tab.canReserve && reserve,
          canMakeTeams && runs('matches:generate_teams', 'ico-bibs', options.onPushGenerateTeams),
          canMakeTeams &&
            runs('MeetDetailParticipantsComponent:reset_teams', 'ico-reset', options.onClearTeams),
          tab.isHost &&
            !tab.isCancelled &&
            opens(i18n.s('MeetDetailParticipantsComponent:bulk_actions'), 'ico-tag', 'BulkActions'),
          tab.isHost && getMore,
          tab.isHost &&
            runs('MeetDetailOverlay:share_participant_list', 'ico-share', options.onShareParticipants),
        ];
  return rows.filter((row) => row !== false);
}
