/*
 * Draws the heading above one block of confirmed participants, in a form that depends on the
 * current sort type. Tee times get a bordered label and nothing else. Other blocks get a title
 * with a head count, plus a bib for a team or an icon for a court, and a team may also show its
 * average level.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TeamBib } from '~/components/participants';
import { levelName } from '~/components/sports/sportNames';
import { SvgIcon, Text } from '~/components/ui';
import { averageLevel, type Block, NO_GROUP } from '../blocks';
import { courtIcon, SORT_TYPE, VISIBILITY_TYPE } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';

interface Props {
  tab: ParticipantsTab;
  block: Block;
}

/** The heading of one team, court, tee time or other group of the confirmed list. */
export const BlockHeading = observer(({ tab: { display, sport }, block }: Props) => {
  const { sortType } = display;
  // This returns before any count, icon or average is worked out, so the block of players without
  // a tee time looks the same as the others.
  if (sortType === SORT_TYPE.TeeTime)
    return (
      <View style={styles.heading}>
        <Text size={13} weight={800} role="heading" style={styles.teeTime}>
          {block.title}
        </Text>
      </View>
    );
  // The block of ungrouped people keeps its title and count but gets no bib, icon or average. A
  // title "A" with 4 people reads "A • 4", and with none just "A".
  const isGroup = block.id !== NO_GROUP;
  // The bib takes its team from the block's first participant, so everyone in a team block has to
  // share one teamId.
  const isTeam = isGroup && sortType === SORT_TYPE.Teams;
  // The average follows the same switch as the self ratings on the cards, so hiding levels hides
  // it too.
  const showsAverage = isTeam && display.shows(VISIBILITY_TYPE.ShowSelfRating);
  const average = showsAverage && sport && averageLevel(sport, block.participants);
  return (
    <View style={styles.heading}>
      {isTeam && <TeamBib teamId={block.participants[0]?.teamId} align="center" />}
      {isGroup && sortType === SORT_TYPE.Courts && (
        <SvgIcon name={courtIcon(sport)} size={18} color={Colors.BLUE} />
      )}
      <Text size={15} weight={800} role="heading" style={styles.title}>
        {[block.title, block.participants.length || null].filter(Boolean).join(' • ')}
      </Text>
      {average && (
        <Text size={11} weight={500} color={Colors.DARKGRAY} align="right" style={styles.average}>
          {i18n.s('GenerateTeamsOverlay:avg_skill', { skill: levelName(sport, average) })}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    paddingTop: verticalScale(8),
    paddingHorizontal: scale(16),
  },
  title: { flexShrink: 1 },
  average: { flex: 1 },
  teeTime: {
    paddingVertical: scale(4),
    paddingHorizontal: scale(10),
    borderWidth: scale(1.5),
    borderRadius: scale(8),
    borderColor: Colors.BLACK,
  },
});
