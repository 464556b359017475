import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { displayName, MeetParticipantAvatar, sortByAlphabetical, TeamBib } from '~/components/participants';
import { LinkButton, Text } from '~/components/ui';
import { namifyTeam } from '~/stores/competitions';
import type { Meet, MeetMatchTeam } from '~/stores/meets';
import { EmptySide } from '../EmptySide';
import { PickerCard } from '../PickerCard';
import { isChosen, namesOf, playersOf, type Side, teamIdOf } from '../sides';
import { UpdateMeetMatchTeam } from './UpdateMeetMatchTeam';

export interface SideProps {
  meet: Meet;
  side: Side;
  /** Its team or its players can't be picked. */
  opponent: Side;
  onChange: (side: MeetMatchTeam) => void;
}

/** One side of the match editor. */
export const UpsertMeetMatchSetTeam = observer((props: SideProps) => {
  const { meet, side, onChange } = props;
  const [isPicking, setPicking] = useState(false);
  const close = () => setPicking(false);
  const pick = (picked: MeetMatchTeam) => {
    onChange(picked);
    close();
  };
  const teamId = teamIdOf(side);
  const players = playersOf(meet, side);
  return (
    <View style={[styles.cell, !isChosen(side) && styles.empty]}>
      {isChosen(side) ? (
        <ScrollView contentContainerStyle={styles.content}>
          {teamId ? (
            <>
              <Text type="section">{namifyTeam(teamId)}</Text>
              <TeamBib teamId={teamId} size={80} align="center" />
              <Text size={13} align="center">
                {namesOf(meet, players).join('\n')}
              </Text>
            </>
          ) : (
            <View style={[styles.faces, players.length <= 2 && styles.stacked]}>
              {sortByAlphabetical(players).map((player) => (
                <MeetParticipantAvatar
                  key={player.id}
                  participant={player}
                  name={displayName(meet, player)}
                  size={48}
                  includeName
                  style={styles.face}
                />
              ))}
            </View>
          )}
          <LinkButton label={i18n.s('common:change')} onPress={() => setPicking(true)} />
        </ScrollView>
      ) : (
        <EmptySide size={80} align="center" onPress={() => setPicking(true)} />
      )}
      <PickerCard visible={isPicking} label={i18n.s('matches:select_team_players')} onClose={close}>
        <UpdateMeetMatchTeam {...props} onChange={pick} onClose={close} />
      </PickerCard>
    </View>
  );
});

const styles = StyleSheet.create({
  cell: {
    flex: 1,
    borderWidth: 1.5,
    borderRadius: scale(16),
    borderColor: Colors.WHITE,
    backgroundColor: Colors.WHITE,
  },
  empty: { borderStyle: 'dashed', borderColor: Colors.GRAY },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(8),
    paddingVertical: scale(12),
  },
  faces: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    rowGap: scale(10),
  },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap', alignItems: 'center' },
  face: { width: '48%' },
});
