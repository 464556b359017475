/*
 * Renders the tab's sections as a SectionList with sticky headers and pull to refresh. The tab
 * supplies rows that are already split and ordered, and renderRow picks a component for each by
 * its kind. ListHeader scrolls along above the first section. The row components observe the tab
 * themselves, which matters because the list calls renderRow outside this component's own tracked
 * render.
 */
import { observer } from 'mobx-react-lite';
import { RefreshControl, SectionList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Announcement, Text } from '~/components/ui';
import type { ParticipantsTab } from '../ParticipantsTab';
import type { ParticipantsSection, Row, SectionKey } from '../sections';
import { BlindTeamsBar } from './BlindTeamsBar';
import { BlockHeading } from './BlockHeading';
import { ConfirmedOptionsBar } from './ConfirmedOptionsBar';
import { EmptyCell } from './EmptyCell';
import { ListHeader } from './ListHeader';
import { MeetParticipantBasicCardComponent } from './MeetParticipantBasicCardComponent';
import { MeetParticipantColCardComponent } from './MeetParticipantColCardComponent';
import { SectionHeader, sectionTitle } from './SectionHeader';

/** In screen heights. The default of 21 would keep the cards of 200 people mounted. */
const WINDOW_SIZE = 3;

/** All sections in one virtualised list, whose items are rows of four cards. */
export const ParticipantsList = observer(({ tab }: { tab: ParticipantsTab }) => {
  // There may be no confirmed section, and the announcement is then empty.
  const confirmed = tab.sections.find(({ key }) => key === 'confirmed');
  return (
    <>
      {/* Tells a host who can't see the list that a request was confirmed. */}
      <Announcement text={confirmed ? sectionTitle(tab, confirmed) : ''} />
      <SectionList<Row, ParticipantsSection>
        sections={tab.sections}
        renderSectionHeader={({ section }) => <SectionHeader tab={tab} section={section} />}
        renderItem={({ item, section }) => renderRow(tab, section.key, item)}
        ListHeaderComponent={<ListHeader tab={tab} />}
        refreshControl={<RefreshControl refreshing={tab.isRefreshing} onRefresh={tab.onRefreshMeet} />}
        stickySectionHeadersEnabled
        initialNumToRender={14}
        windowSize={WINDOW_SIZE}
        contentContainerStyle={styles.content}
        style={styles.list}
      />
    </>
  );
});

/**
 * Needs a case for each kind of row: one that isn't handled would return undefined and draw
 * nothing. The section is passed on to the cards alone, which look different for organizers.
 */
function renderRow(tab: ParticipantsTab, section: SectionKey, row: Row) {
  switch (row.kind) {
    // Both bars share one row. BlindTeamsBar may render nothing, which leaves just the pickers.
    case 'options':
      return (
        <>
          <ConfirmedOptionsBar tab={tab} />
          <BlindTeamsBar tab={tab} />
        </>
      );
    case 'block':
      return <BlockHeading tab={tab} block={row.block} />;
    // The order comes from the row and can be undefined, which the card takes as no number.
    case 'line':
      return <MeetParticipantBasicCardComponent tab={tab} participant={row.participant} order={row.order} />;
    // Stands for open places that aren't drawn one by one, giving their number between two short
    // rules.
    case 'more':
      return (
        <View style={styles.more}>
          <View style={styles.rule} />
          <Text type="note">
            {i18n.s('MeetDetailParticipantsComponent:more_slots', { number: row.moreSlots })}
          </Text>
          <View style={styles.rule} />
        </View>
      );
    // A cell without a participant is an open place. People are keyed by id, so a card's identity
    // follows the person within the row, while empty cells have no id and use their column. A row
    // with fewer than four cells leaves its right side blank, since each cell keeps a quarter of
    // the width.
    case 'cards':
      return (
        <View style={styles.cards}>
          {row.cells.map((cell, column) =>
            cell ? (
              <MeetParticipantColCardComponent key={cell.id} tab={tab} participant={cell} section={section} />
            ) : (
              <EmptyCell key={`empty-${column}`} tab={tab} />
            ),
          )}
        </View>
      );
  }
}

/**
 * The bottom padding lets the last rows scroll well clear of the screen's lower edge.
 */
const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: Colors.WHITE },
  content: { paddingBottom: scale(120) },
  cards: { flexDirection: 'row', paddingHorizontal: scale(8), paddingVertical: verticalScale(2) },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(8),
    paddingVertical: verticalScale(10),
  },
  rule: { width: scale(30), height: 1, backgroundColor: Colors.LIGHTGRAY },
});
