/*
 * Shows the step before the teams exist: the options on top, then the players in two groups, those
 * with a forced team or position and the others. Pressing a player passes the draft to the parent,
 * which can open the sheet for it. The footer button makes the model deal the teams; the parent
 * watches the model and then replaces this screen with the preview. Back is left to the parent
 * too.
 */
import { observer } from 'mobx-react-lite';
import { SectionList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { scale, verticalScale } from '~/common/scaling';
import { ownName } from '~/components/participants';
import { Button, Footer, OverlayHeader, Text } from '~/components/ui';
import stores from '~/stores';
import { withCount } from '../selection';
import type { GenerateTeamsModel } from './GenerateTeamsModel';
import type { PlayerDraft } from './PlayerDraft';
import { DraftRow } from './DraftRow';
import { TeamOptions } from './TeamOptions';

interface Props {
  model: GenerateTeamsModel;
  onSelect: (draft: PlayerDraft) => void;
  onBack: () => void;
}

/**
 * Taking clear out of the model is possible because it is a bound action; an ordinary method would
 * lose its this here.
 */
function showResetMenu({ drafts, clear }: GenerateTeamsModel): void {
  // The constant type keeps the field names as literals, which lets the same value index a draft
  // and be passed to clear.
  const fields = [
    ['teamId', 'GenerateTeamsOverlay:reset_teams'],
    ['positionId', 'GenerateTeamsOverlay:reset_positions'],
  ] as const;
  // A field is offered when at least one draft has it set. With two forced teams and no forced
  // position, the menu holds just the reset of teams.
  stores.services.app.ui.showActionSheet({
    title: i18n.s('common:reset'),
    options: fields
      .filter(([field]) => drafts.some((draft) => draft[field] !== null))
      .map(([field, text]) => ({ key: field, text: i18n.s(text), action: () => clear(field) })),
  });
}

/** The options and the players, before the teams are generated. */
export const GenerateTeams = observer(({ model, onSelect, onBack }: Props) => {
  const { meet, drafts } = model;
  // Names for sorting: the reference's name comes first, and the participant's own name stands in
  // where there is none.
  const nameOf = ({ participant }: PlayerDraft) => participant.reference?.name ?? ownName(participant);
  // A forced level alone does not count, so such a player stays in the lower group. This group
  // keeps the order of the meet's participants, while the other is sorted by name.
  const forced = drafts.filter(({ isForced }) => isForced);
  const free = drafts
    .filter(({ isForced }) => !isForced)
    .toSorted((a, b) => compareNames(nameOf(a), nameOf(b)));
  // Empty groups are dropped, so no heading appears with a count of 0. If both are empty, the list
  // falls back to its text for no participants.
  const sections = [
    { key: 'GenerateTeamsOverlay:assigned', data: forced },
    { key: 'common:players', data: free },
  ].filter(({ data }) => data.length);
  // A group looks like one card: its first row rounds the top corners, its last row the bottom
  // ones, and a single row gets both. Reset is offered while somebody has a forced team or
  // position. The deal action can be handed to the button directly because it is bound.
  return (
    <View style={styles.page}>
      <OverlayHeader
        title={i18n.s('matches:generate_teams')}
        showBackButton
        onBack={onBack}
        buttons={[forced.length > 0 && { text: i18n.s('common:reset'), action: () => showResetMenu(model) }]}
      />
      <SectionList
        sections={sections}
        keyExtractor={({ id }) => String(id)}
        ListHeaderComponent={<TeamOptions model={model} />}
        ListEmptyComponent={
          <Text type="body" style={styles.heading}>
            {i18n.s('MeetMatches:no_participants')}
          </Text>
        }
        renderSectionHeader={({ section }) => (
          <Text type="section" role="heading" style={styles.heading}>
            {withCount(i18n.s(section.key), section.data.length)}
          </Text>
        )}
        renderItem={({ item, index, section }) => (
          <View
            style={[
              styles.row,
              index === 0 ? styles.first : styles.divided,
              index === section.data.length - 1 && styles.last,
            ]}
          >
            <DraftRow meet={meet} draft={item} onPress={onSelect} />
          </View>
        )}
        stickySectionHeadersEnabled={false}
        contentContainerStyle={styles.content}
      />
      <Footer>
        <Button label={i18n.s('matches:generate_teams')} disabled={!drafts.length} onPress={model.deal} />
      </Footer>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  content: { paddingBottom: scale(24) },
  heading: { marginHorizontal: scale(16), marginTop: verticalScale(14), marginBottom: verticalScale(8) },
  row: { marginHorizontal: scale(12), backgroundColor: Colors.WHITE },
  first: { borderTopLeftRadius: scale(16), borderTopRightRadius: scale(16) },
  last: { borderBottomLeftRadius: scale(16), borderBottomRightRadius: scale(16) },
  divided: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
});
