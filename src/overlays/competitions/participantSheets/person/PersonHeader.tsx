/*
 * Shows the selected person's portrait and name, with their team and personal details underneath.
 * Details come from the player's profile where there is one and from the reserved spot's own data
 * otherwise. The sheet uses this header only on pages without a title, and on a sub page it
 * carries the back button itself.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { positionName } from '~/components/sports/sportNames';
import { BackButton, Colors, scale, Text, Touchable } from '~/components/ui';
import type { Competition, CompetitionParticipant } from '~/stores/competitions';
import { participantLevel, profileOpener } from '../../participants/participantDetails';
import { ParticipantPortrait } from '../../participants/cards/ParticipantPortrait';
import type { SheetProps } from '../ParticipantSheets';
import { personName } from '../texts';

/** Gender, age group, level and the positions that the player names in their profile. */
function detailsOf(competition: Competition, participant: CompetitionParticipant): string {
  const { sport } = competition;
  const { reference: player, externalReference: spot } = participant;
  // Each field falls back separately, so a player without a gender still gets the spot's gender if
  // there is one. Positions have no such fallback.
  const gender = player?.gender ?? spot?.gender;
  const age = player?.ageGroup ?? spot?.age;
  // The names follow the order of the sport's list, not the player's. Without a player nothing
  // passes the filter, and the empty join is dropped further down; without a sport the whole chain
  // is undefined.
  const positions = sport?.positions
    .filter(({ id }) => player?.sportPositionIds.includes(id))
    .map((position) => positionName(sport, position));
  // Missing parts are removed before joining, so no stray separator remains: ['Women', undefined,
  // 'B', ''] becomes 'Women · B'.
  return [
    gender && i18n.s(`common:player_gender.${gender}`),
    age && i18n.s(`common:player_age.${age}`),
    participantLevel(competition, participant),
    positions?.join(', '),
  ]
    .filter(Boolean)
    .join(' · ');
}

/** Whom the sheet is about. A tap opens their profile. */
export const PersonHeader = observer(({ sheets, competition }: SheetProps) => {
  if (!sheets.person) return null;
  const { participant, member } = sheets.person;
  // May be undefined, in which case the header is disabled for taps; the optional call in the
  // handler covers the same case.
  const openProfile = profileOpener(participant);
  // In a single-player competition a member is ignored, which hides both the team name and the
  // captain's mark.
  const isInTeam = !competition.isSinglePlayer && member;
  // Either line can be missing or empty and is then left out, so a person with no team and no
  // details shows just the name.
  const notes = [isInTeam ? member.team?.name : undefined, detailsOf(competition, participant)];
  return (
    <View style={styles.header}>
      {sheets.subModalType && <BackButton onPress={sheets.onCloseSubModal} />}
      <Touchable
        disabled={!openProfile}
        onPress={sheets.closing(() => openProfile?.())}
        style={styles.person}
      >
        <ParticipantPortrait
          participant={participant}
          size={50}
          isCaptain={Boolean(isInTeam && member.isCaptain)}
          isIneligible={!participant.isEligible}
        />
        <View style={styles.texts}>
          <Text type="section" numberOfLines={2}>
            {personName(participant)}
          </Text>
          {notes.filter(Boolean).map((note) => (
            <Text key={note} type="note" numberOfLines={2}>
              {note}
            </Text>
          ))}
        </View>
      </Touchable>
    </View>
  );
});

/**
 * `flex: 1` on the person and on the texts gives them the width left by the back button and the
 * portrait, so long names wrap within the row.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: scale(14),
    paddingHorizontal: scale(16),
    borderBottomWidth: 1,
    borderColor: Colors.WHITEGRAY,
  },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  texts: { flex: 1 },
});
