/*
 * Renders the sheet from a RecipientChoice, which owns all of its state. Candidates writes the tab
 * and the selected id to it, and Chosen shows the resulting recipient with the button that saves.
 * The header's actions edit or delete the award itself. Each part is an observer, so a tap in one
 * updates the others without callbacks between them.
 */
import { observer } from 'mobx-react-lite';
import { FlatList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { SharedRoundTabComponent } from '~/components/meets/SharedRoundTabComponent';
import { BottomPopup, Button, Colors, Footer, IconButton, scale, Text, Touchable } from '~/components/ui';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import { AwardPicture } from './AwardPicture';
import { RecipientAvatar } from './RecipientAvatar';
import type { RecipientChoice } from './RecipientChoice';
import { RecipientGrid } from './RecipientGrid';
import { eligibleRecipients, type RecipientTab } from './recipients';

interface Props {
  choice: RecipientChoice;
}

/**
 * Must match the cell width in RecipientGrid, which fits five. Twelve candidates make rows of 5, 5
 * and 2.
 */
const COLUMNS = 5;

/** The sheet that gives a custom award to a team or a person, and leads to editing or deleting it. */
export const UpsertAwardRecipient = observer(({ choice }: Props) => (
  <BottomPopup
    visible={choice.isVisible}
    dismissible
    onClose={choice.close}
    title={choice.award?.name ?? undefined}
    header={<AwardHeader choice={choice} />}
    content={
      <>
        <Candidates choice={choice} />
        <Chosen choice={choice} />
      </>
    }
  />
));

/**
 * The award is undefined before the first activation and after a deletion, hence the optional
 * reads. The handlers can be taken off the choice because they are arrow functions bound to it.
 */
const AwardHeader = observer(({ choice: { award, edit, remove } }: Props) => (
  <View style={styles.header}>
    <AwardPicture source={award?.AwardSvg} size={46} />
    <View style={styles.words}>
      <Text type="section" role="heading">
        {award?.name}
      </Text>
      {award?.description ? <Hyperlink size={12} text={award.description} /> : null}
    </View>
    <Touchable onPress={remove} style={styles.action}>
      <Text size={13} weight={700} color={Colors.RED}>
        {i18n.s('common:delete')}
      </Text>
    </Touchable>
    <Touchable onPress={edit} style={styles.action}>
      <Text size={13} weight={700} color={Colors.BLUE}>
        {i18n.s('common:edit')}
      </Text>
    </Touchable>
  </View>
));

const Candidates = observer(({ choice }: Props) => {
  const { competition, recipientId, tab, tabs } = choice;
  // Computed during render so that the observer tracks the names and memberships it reads.
  // RecipientGrid is no observer and gets plain objects.
  const rows = chunk(eligibleRecipients(competition, tab), COLUMNS);
  // Keying the list by tab mounts a new one on each change, so it starts at the top instead of
  // keeping the other tab's scroll position. Rows are keyed by their first recipient. The
  // selection goes in as extraData because the rows depend on it besides their data. An empty
  // staff tab uses the players' wording.
  return (
    <>
      <SharedRoundTabComponent
        tabs={tabs.map((key) => ({ key, title: i18n.s(`competitions:${key}`) }))}
        tabActive={tab}
        onChangeTab={(key) => (choice.tab = key as RecipientTab)}
        style={styles.inset}
      />
      <FlatList
        key={tab}
        data={rows}
        extraData={recipientId}
        keyExtractor={([first]) => first!.id}
        renderItem={({ item }) => (
          <RecipientGrid
            competition={competition}
            recipients={item}
            selectedId={recipientId}
            onSelect={(id) => (choice.recipientId = id)}
          />
        )}
        ListEmptyComponent={
          <Text type="note" align="center">
            {i18n.s(`UpsertCompetitionAwardOverlay:no_eligible.${tab === 'teams' ? 'teams' : 'players'}`)}
          </Text>
        }
        style={styles.list}
        contentContainerStyle={styles.inset}
      />
    </>
  );
});

/**
 * Shows what save would write. The cancel icon only clears the selection in the sheet; the stored
 * award keeps its recipient. A selected person who leaves the competition turns this back into the
 * empty box, as the recipient no longer resolves.
 */
const Chosen = observer(({ choice }: Props) => {
  const { competition, recipient } = choice;
  return (
    <Footer>
      {recipient ? (
        <View style={[styles.box, styles.chosen]}>
          <View style={styles.words}>
            <Text type="note">{i18n.s('CompetitionResultsPane:selected_recipient')}</Text>
            <Text type="item">{recipient.name}</Text>
          </View>
          <RecipientAvatar competition={competition} recipient={recipient} size={40} />
          <IconButton
            icon="ico-cancel"
            size={14}
            label={i18n.s('common:remove')}
            onPress={() => (choice.recipientId = null)}
          />
        </View>
      ) : (
        <View style={styles.box}>
          <Text type="note">{i18n.s('CompetitionResultsPane:no_recipient')}</Text>
        </View>
      )}
      <Button
        label={i18n.s('CompetitionResultsPane:award_recipient')}
        disabled={!recipient}
        {...choice.save.button()}
      />
    </Footer>
  );
});

/**
 * The list has a fixed height, so the sheet does not jump when tabs hold different numbers of
 * candidates. Chosen is laid over box and replaces only its background.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: scale(10),
    padding: scale(16),
    paddingBottom: 0,
  },
  words: { flex: 1 },
  action: { minHeight: 44, paddingTop: scale(3) },
  inset: { paddingHorizontal: scale(12) },
  list: { height: scale(230), flexGrow: 0 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: scale(58),
    marginBottom: scale(12),
    paddingLeft: scale(12),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  chosen: { backgroundColor: Colors.LIGHTGREEN },
});
