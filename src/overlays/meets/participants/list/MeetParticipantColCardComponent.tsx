/*
 * Draws a participant as a quarter-width card: picture, name, notes, court and tags. The section
 * decides how much appears, as organizers get their roles while others get the details switched on
 * in the tab's display settings. PICTURE and cellStyle are exported so that empty places can copy
 * the card's measurements.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { displayName, isLinked, isUnlinkedSpot, ownName, teeTime } from '~/components/participants';
import { courtLabel } from '~/components/sports/courtLabel';
import { TileName } from '~/components/players/TileName';
import { LoadingMark, Text, Touchable, VisuallyHidden } from '~/components/ui';
import stores from '~/stores';
import type { MeetParticipant } from '~/stores/meets';
import { SORT_TYPE, VISIBILITY_TYPE } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';
import type { SectionKey } from '../sections';
import { CardPicture } from './CardPicture';
import * as lines from './cardText';
import { TagPills } from './TagPills';

interface Props {
  tab: ParticipantsTab;
  participant: MeetParticipant;
  section: SectionKey;
}

/**
 * Unscaled, so styles must pass it through scale. The busy overlay uses half of it, 33, as its
 * radius to cover the round picture exactly.
 */
export const PICTURE = 66;

/**
 * A quarter of the width puts four cells in a row. It has to match the number of cells that the
 * rows are built with.
 */
export const cellStyle: ViewStyle = {
  width: '25%',
  alignItems: 'center',
  paddingVertical: verticalScale(5),
  paddingHorizontal: scale(2),
  borderRadius: scale(12),
};

/**
 * Collects the lines under the name in display order. Empty ones are removed, since they would
 * show as blank lines once joined.
 */
function notesOf(tab: ParticipantsTab, entry: MeetParticipant): string[] {
  const { display, sport } = tab;
  // When the list is sorted by tee time the block heading already gives it, so the card leaves it
  // out.
  const showsTeeTime = tab.isGolf && display.sortType !== SORT_TYPE.TeeTime;
  return [
    lines.broughtByText(entry),
    display.shows(VISIBILITY_TYPE.ShowSelfRating) ? lines.shortLevelText(sport, entry) : '',
    display.shows(VISIBILITY_TYPE.ShowDuprRatings) ? lines.duprText(tab, entry) : '',
    lines.genderAndAgeText(tab, entry),
    lines.positionsText(sport, [entry.positionId]),
    showsTeeTime && entry.slot !== null ? teeTime(entry.slot) : '',
    lines.caddieText(entry),
    lines.clubTagsText(tab, entry),
  ].filter(Boolean);
}

/** One participant in a row of four. */
export const MeetParticipantColCardComponent = observer(({ tab, participant, section }: Props) => {
  const { display, sport, startDateTime } = tab;
  const { referenceId, sublocation } = participant;
  const isOrganizer = section === 'organizers';
  // The referenceId is compared with the user's id only for a linked entry, so no other kind of
  // entry is labelled as the viewer.
  const isViewer = isLinked(participant) && referenceId === stores.states.user.userId;
  const name = isViewer ? i18n.s('common:you_') : displayName({ startDateTime }, participant);
  const isBusy = tab.actions.isBusy(participant);
  const notes = isOrganizer ? [lines.rolesText(participant)] : notesOf(tab, participant);
  const tags = isOrganizer ? [] : lines.shownTags(tab, participant);
  const showsCourt = !isOrganizer && display.shows(VISIBILITY_TYPE.ShowCourts);
  // The sublocation counts from 1 while courtLabel is given an index from 0, so 3 is passed as 2.
  // A missing or zero sublocation gives no label.
  const court = showsCourt && sport && sublocation ? courtLabel(sport, sublocation - 1) : '';
  const team =
    !isOrganizer && participant.teamId && !tab.areTeamsHidden && i18n.s(`teams:${participant.teamId}`);
  // The picture of a spot without a name says "Reserved" already.
  const showsName = !isUnlinkedSpot(participant) || ownName(participant) !== '';
  // What only the picture conveys, for screen readers.
  const pictureLabel = lines.join([!showsName && name, team]);
  return (
    <Touchable
      testID="participant-card"
      aria-busy={isBusy}
      onPress={() => tab.onPressParticipant(participant)}
      onLongPress={() => tab.sheet.open(participant)}
      style={cellStyle}
    >
      <View>
        <CardPicture tab={tab} participant={participant} size={PICTURE} showRoles={isOrganizer} />
        {isBusy && (
          <View style={styles.busy}>
            <LoadingMark size={32} isBlue />
          </View>
        )}
      </View>
      {showsName && <TileName name={name} style={styles.name} />}
      {pictureLabel !== '' && <VisuallyHidden>{pictureLabel}</VisuallyHidden>}
      {notes.length > 0 && (
        <Text size={11} weight={500} align="center" color={Colors.DARKGRAY} keepsSize>
          {notes.join('\n')}
        </Text>
      )}
      {court !== '' && (
        <Text size={11} weight={700} align="center" color={Colors.BLUE} keepsSize>
          {court}
        </Text>
      )}
      <TagPills tags={tags} centered />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  name: { marginTop: verticalScale(5) },
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(PICTURE / 2),
    backgroundColor: 'rgba(255, 255, 255, 0.7)',
  },
});
