import { FeedbackAttachmentType, UserPermissions, UserRole } from 'contract';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { downloadScoreSheets } from '~/components/matches/downloadScoreSheets';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app';
import type { Competition } from '~/stores/competitions';
import { openJoin } from '../joining';
import { type MenuOptionName, menuOptions } from './menuOptions';

const { BLUE, DUPRBLUE, RED } = Colors;

const entry = (
  icon: IconName,
  key: string,
  action: () => unknown,
  textColor?: string,
): ActionSheetOption => ({
  icon,
  text: i18n.s(key),
  textColor,
  action: () => void action(),
});

function entriesOf(
  competition: Competition,
  openJoinModal: () => void,
): Record<MenuOptionName, ActionSheetOption> {
  const { id, name } = competition;
  const { navigation } = stores.services;
  const { ui } = stores.services.competitions;
  const editFormat = () => navigation.post(`/overlays/matches/upsert-match-format/${id}`);
  const report = () =>
    navigation.post('/overlays/help/send-feedback/report_objectionable', {
      attachments: [{ type: FeedbackAttachmentType.Competition, referenceId: id, name }],
    });
  return {
    JoinCompetition: entry(
      'ico-lightning',
      'competitions:join_competition',
      () => openJoin(competition, openJoinModal),
      BLUE,
    ),
    SetupFormat: entry('ico-bulb', 'competitions:setup_format', editFormat),
    ShareCompetition: entry('ico-share', 'competitions:share_competition', () =>
      navigation.post(`/overlays/share/competition/${id}`),
    ),
    RequestSupport: entry('ico-question-mark-circle', 'common:request_support', () =>
      navigation.post(`/overlays/competitions/${id}/request-support`),
    ),
    EditDetails: entry('ico-pen', 'competitions:edit_details', () =>
      navigation.post(`/overlays/competitions/update-competition/${id}`),
    ),
    EditFormat: entry(competition.drawFormatData.icon ?? 'ico-pen', 'competitions:edit_format', editFormat),
    LockRegistration: entry('ico-lock', 'competitions:lock_registration', () =>
      navigation.post(`/overlays/competitions/confirm-lock-registration/${id}`),
    ),
    ReopenRegistration: entry('ico-unlock', 'competitions:reopen_registration', () =>
      ui.onReopenRegistration(id),
    ),
    LeaveCompetition: entry(
      'ico-leave',
      'competitions:leave_competition',
      () => ui.onLeaveCompetition(id),
      RED,
    ),
    ResetCompetition: entry(
      'ico-reset',
      'competitions:reset_competition',
      () => navigation.post(`/overlays/competitions/confirm-reset-competition/${id}`),
      RED,
    ),
    ReportCompetition: entry('ico-flag', 'competitions:report_competition', report),
    DownloadScoreSheets: entry('ico-download', 'matches:download_scoresheets', () =>
      downloadScoreSheets('c', competition.id, competition.accessToken),
    ),
    PublishCompetition: entry('ico-speaker', 'competitions:publish_competition', () =>
      navigation.post(`/overlays/competitions/confirm-publish-competition/${id}`),
    ),
    CancelCompetition: entry(
      'ico-cancel',
      'competitions:cancel_competition',
      () => navigation.post(`/overlays/competitions/confirm-cancel-competition/${id}`),
      RED,
    ),
    DeleteCompetition: entry(
      'ico-trash',
      'competitions:delete_competition',
      () => ui.onDeleteCompetition(id),
      RED,
    ),
    StartComptition: entry(
      'ico-lightning',
      'competitions:start_competition',
      () => ui.onStartCompetition(id),
      BLUE,
    ),
    DUPRManager: entry(
      'ico-dupr',
      'common:manager',
      () => navigation.post(`/overlays/dupr/activity-manager/competition/${id}`),
      DUPRBLUE,
    ),
    ReopenCompetition: entry(
      'ico-reset',
      'competitions:reopen_competition',
      () => ui.onReopenCompetition(id),
      RED,
    ),
    EndCompetition: entry('ico-flag', 'competitions:end_competition', () => ui.onEndCompetition(id), BLUE),
  };
}

async function assumeAdmin(competitionId: string): Promise<void> {
  const { admin, app } = stores.services;
  app.ui.toggleLoader(true);
  await admin.assumeAdmin({ competitionId }).finally(() => app.ui.toggleLoader(false));
}

export function showCompetitionMenu(competition: Competition, openJoinModal: () => void): void {
  const { permissions, role } = stores.states.user;
  const entries = entriesOf(competition, openJoinModal);
  const viewer = { isAppAdmin: role === UserRole.Admin, now: getCurrentTimestamp() };
  const options = menuOptions(competition, viewer).map((option) => entries[option]);
  if (!competition.isUserAdmin && permissions.includes(UserPermissions.AssumeAdmin))
    options.unshift(entry('ico-admin', 'common:assume_admin', () => assumeAdmin(competition.id), BLUE));
  stores.services.app.ui.showActionSheet({ title: competition.name, options });
}
