/*
 * Lays out the registration tab from top to bottom: tabs, the current list with an optional chat
 * button, then either the invite box or the usual footer. A ParticipantsModel holds the chosen tab
 * and derives the list from it, and the tabs, list, invite box and sheets all share that one
 * model. The pane itself only decides which of these parts the user sees.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/components/ui';
import type { CompetitionPaneProps } from '../detail/CompetitionPage';
import { CompetitionDetailFooterComponent } from '../detail/footer/CompetitionDetailFooterComponent';
import { COMPETITION_PARTICIPANTS_TABS as Tabs, UpsertCompetitionModal } from '../participantSheets';
import { ChatButton } from './ChatButton';
import { InviteBox } from './InviteBox';
import { ParticipantsList } from './lists/ParticipantsList';
import { ParticipantsModel } from './ParticipantsModel';
import { ParticipantsTabs, TeamTabs } from './ParticipantsTabs';
import type { TabKey } from './tabs';

/**
 * The model uses Teams for team competitions, and Confirmed or Pending as top tabs in
 * single-player ones, so both kinds are covered.
 */
const INVITING_TABS: readonly TabKey[] = [Tabs.Teams, Tabs.Confirmed, Tabs.Pending];

/** The registration tab: who takes part, and the organisers' controls for them. */
export const CompetitionParticipantsPane = observer(({ page, competition }: CompetitionPaneProps) => {
  // The model must outlive renders, as it holds the selected tabs and the busy ids; a different
  // competition object starts a fresh one.
  const model = useMemo(() => new ParticipantsModel(competition), [competition]);
  // The disposer returned by watch serves as the effect's cleanup, so links and reactions stop
  // with the pane or when the model is replaced.
  useEffect(() => model.watch(page), [model, page]);
  const { list, tabActive } = model;
  const { isSinglePlayer, isUserAdmin, userParticipant, userTeam } = competition;
  const isStaff = isUserAdmin || userParticipant?.isReferee;
  // All three conditions must hold; an administrator looking at the staff list, for example, gets
  // the normal footer.
  const isInviting = isUserAdmin && competition.isBeforeStart && INVITING_TABS.includes(tabActive);
  // The footer's usual button for a player leads here, so it offers what it does on the team's own page.
  const showsOwnTeam = !isUserAdmin && (isSinglePlayer || list === 'your_team');
  // The inner view wraps only the list and chat button, so the button is placed against the list's
  // corner and not over the footer.
  return (
    <View style={styles.pane}>
      <ParticipantsTabs model={model} />
      {tabActive === Tabs.Teams && <TeamTabs model={model} />}
      <View style={styles.pane}>
        <ParticipantsList
          model={model}
          isRefreshing={page.loader.isRefreshing}
          onRefresh={page.loader.refresh}
        />
        {list === 'staff' && isStaff && (
          <ChatButton page={page} chat="staff_chat" channel={competition.staffChannel} />
        )}
        {list === 'your_team' && (
          <ChatButton page={page} chat="team_chat" channel={competition.teamChannel} />
        )}
      </View>
      {isInviting ? (
        <InviteBox model={model} />
      ) : (
        <CompetitionDetailFooterComponent
          competition={competition}
          page={page}
          teamId={showsOwnTeam ? userTeam?.id : undefined}
        />
      )}
      <UpsertCompetitionModal sheets={model.sheets} />
    </View>
  );
});

const styles = StyleSheet.create({ pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE } });
