/*
 * Shows where a match is played above its two sides. The round and court are links that set the
 * local picker state, and the pickers below open from that state and clear it on closing. Both
 * sides go to HeaderSide in a fixed order, the first one mirrored, along with the callback that
 * opens the match editor.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import type { Meet, MeetMatch } from '~/stores/meets';
import { courtOf, courtWord } from '../courts';
import { IconLink } from '../IconLink';
import { MatchPlacePickers, type PlacePicker } from '../MatchPlacePickers';
import { sidesOf } from '../sides';
import { HeaderSide } from './HeaderSide';

interface Props {
  meet: Meet;
  match: MeetMatch;
  canEdit: boolean;
  onEdit: () => void;
}

/** The round, the court and the two sides. */
export const MeetMatchHeader = observer(({ meet, match, canEdit, onEdit }: Props) => {
  // Which picker is open; null means neither, so the two can't be open together.
  const [picker, setPicker] = useState<PlacePicker | null>(null);
  const { round, sublocationIdx } = match;
  // Just a host who can edit is asked to set a missing round or court; others read that there is
  // none.
  const invites = canEdit && meet.userParticipant?.isHost;
  const noRound = i18n.s(invites ? 'matches:set_round' : 'matches:no_round');
  const noCourt = i18n.s(invites ? 'matches:assign_court' : 'MeetDetailParticipantsTeamsComponent:no_court', {
    court: courtWord(meet).toLowerCase(),
  });
  // A label with a value is blue for editors, a missing one just for an inviting host. An editor
  // who isn't a host thus sees a grey label beside a blue icon, and can still press it. A court
  // index of 0 is a real court, so the call below compares with null.
  const link = (kind: PlacePicker, icon: IconName, value: string | null, fallback: string) => (
    <IconLink
      icon={icon}
      label={value ?? fallback}
      color={(value ? canEdit : invites) ? Colors.BLUE : Colors.DARKGRAY}
      iconColor={canEdit ? Colors.BLUE : Colors.DARKGRAY}
      disabled={!canEdit}
      onPress={() => setPicker(kind)}
    />
  );
  return (
    <>
      <View style={styles.bar}>
        {link(
          'round',
          'ico-round-robin',
          round ? i18n.s('matches:round_with_num', { num: round }) : null,
          noRound,
        )}
        {link('court', 'ico-court', sublocationIdx === null ? null : courtOf(meet, sublocationIdx), noCourt)}
      </View>
      <View style={styles.sides}>
        {sidesOf(match).map((side, index) => (
          <HeaderSide key={index} meet={meet} side={side} isFirst={index === 0} onEdit={onEdit} />
        ))}
      </View>
      <MatchPlacePickers meet={meet} match={match} open={picker} onClose={() => setPicker(null)} />
    </>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
  },
  sides: { flexDirection: 'row', gap: scale(36), padding: scale(14) },
});
