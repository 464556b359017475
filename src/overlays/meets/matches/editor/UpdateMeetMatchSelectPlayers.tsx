/*
 * Lets the user pick the players of one side from a grid of check boxes. The selection is a local
 * draft that starts from the side's present members. The match is not touched until the button is
 * pressed, when the ids are turned into a side and handed to onChange.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { compareNames, toggled } from '~/common/utilities';
import { displayName } from '~/components/participants';
import { Button } from '~/components/ui';
import { PlayerGrid } from '../PlayerGrid';
import { memberIdsOf } from '../sides';
import { playersSide } from './matchDraft';
import type { SideProps } from './UpsertMeetMatchSetTeam';

/** Confirming with nobody selected clears the side. */
export const UpdateMeetMatchSelectPlayers = observer(({ meet, side, opponent, onChange }: SideProps) => {
  // Members who are not in the meet are left out, so the number on the button agrees with the
  // faces that can be shown.
  const current = memberIdsOf(side).filter((id) => meet.participantsIdMap.has(id));
  const [ids, setIds] = useState(current);
  // Unconfirmed participants are listed only while they are selected.
  const players = meet.participants
    .filter(({ id, isConfirm }) => isConfirm || ids.includes(id))
    .toSorted((a, b) => compareNames(displayName(meet, a), displayName(meet, b)));
  // Players of the opponent can't be picked. One who was on this side from the start is exempt, so
  // that they can still be deselected.
  const disabledIds = memberIdsOf(opponent).filter((id) => !current.includes(id));
  // Works from the latest selection, so two quick presses both count.
  const onToggle = (id: number) => setIds((selected) => toggled(selected, id));
  return (
    <>
      <ScrollView contentContainerStyle={styles.grid}>
        <PlayerGrid
          meet={meet}
          players={players}
          size={44}
          columns={5}
          selection={{ ids, disabledIds, onToggle }}
        />
      </ScrollView>
      <Button
        size="sm"
        type={ids.length ? 'blue' : 'blue-stroke'}
        label={
          ids.length ? i18n.s('common:select_num_players', { num: ids.length }) : i18n.s('common:select')
        }
        onPress={() => onChange(playersSide(meet, ids))}
        style={styles.confirm}
      />
    </>
  );
});

const styles = StyleSheet.create({
  grid: { padding: scale(8) },
  confirm: { margin: scale(14), marginTop: scale(4) },
});
