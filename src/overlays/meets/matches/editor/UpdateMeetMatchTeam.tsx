import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { SvgIcon, Tappable, Text } from '~/components/ui';
import { isChosen, teamIdOf } from '../sides';
import { UpdateMeetMatchSelectPlayers } from './UpdateMeetMatchSelectPlayers';
import { UpdateMeetMatchSelectTeam } from './UpdateMeetMatchSelectTeam';
import type { SideProps } from './UpsertMeetMatchSetTeam';

/** Picks a preset team or single players for a side. */
export function UpdateMeetMatchTeam(props: SideProps & { onClose: () => void }) {
  const { meet, side } = props;
  const [byTeam, setByTeam] = useState(() =>
    isChosen(side) ? teamIdOf(side) !== null : meet.participants.some(({ teamId }) => teamId),
  );
  const tab = (isTeams: boolean, icon: IconName, text: string) => {
    const isActive = isTeams === byTeam;
    const color = isActive ? Colors.BLUE : Colors.DARKGRAY;
    return (
      <Tappable
        role="tab"
        aria-selected={isActive}
        onPress={() => setByTeam(isTeams)}
        style={[styles.tab, isActive && styles.active]}
      >
        <SvgIcon name={icon} size={18} color={color} />
        <Text size={14} weight={700} color={color}>
          {i18n.s(text)}
        </Text>
      </Tappable>
    );
  };
  return (
    <>
      <View role="tablist" style={styles.tabs}>
        {tab(true, 'ico-bib-stroke', 'matches:by_preset_teams')}
        {tab(false, 'ico-ball-boy', 'matches:by_players')}
      </View>
      {byTeam ? <UpdateMeetMatchSelectTeam {...props} /> : <UpdateMeetMatchSelectPlayers {...props} />}
    </>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: Colors.WHITEGRAY },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    minHeight: scale(50),
    borderBottomWidth: 3,
    borderBottomColor: Colors.TRANSPARENT,
  },
  active: { borderBottomColor: Colors.BLUE },
});
