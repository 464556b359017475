import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { IconButton, SvgIcon, Tappable, Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet, MeetMatch } from '~/stores/meets';
import { isPending, roundName } from './rounds';

interface Props {
  meet: Meet;
  round: number;
  matches: readonly MeetMatch[];
  isOpen: boolean;
  onToggle: () => void;
}

function showRoundMenu(meet: Meet, title: string, matches: readonly MeetMatch[]): void {
  const { app, meets } = stores.services;
  const confirm = () =>
    app.ui.confirm({
      title,
      body: i18n.s('MeetMatches:delete_round.confirmation', { num: matches.length }),
      yes: i18n.s('common:delete'),
      onConfirm: () => Promise.all(matches.map(({ id }) => meets.matches.deleteMatch(meet.id, id))),
    });
  const text = i18n.s('matches:delete_round');
  app.ui.showActionSheet({
    title,
    options: [{ key: 'delete_round', text, textColor: Colors.RED, action: confirm }],
  });
}

export const RoundHeader = observer(({ meet, round, matches, isOpen, onToggle }: Props) => {
  const remaining = matches.filter(isPending).length;
  const name = roundName(round);
  return (
    <View style={[styles.header, !isOpen && styles.closed]}>
      <Tappable aria-expanded={isOpen} onPress={onToggle} style={styles.toggle}>
        {remaining === 0 && <SvgIcon name="ico-check-circle" size={16} color={Colors.GREEN} />}
        <Text size={15} weight={800} style={styles.name}>
          {name}
          {remaining > 0 && (
            <Text
              size={13}
              weight={500}
              color={Colors.DARKGRAY}
            >{` · ${i18n.s('matches:num_remaining', { count: remaining })}`}</Text>
          )}
        </Text>
        <SvgIcon name={isOpen ? 'ico-arrow-down' : 'ico-arrow-up'} size={14} color={Colors.DARKGRAY} />
      </Tappable>
      {meet.userParticipant?.canManageMatches && (
        <IconButton
          icon="ico-more"
          size={16}
          color={Colors.DARKGRAY}
          label={`${name}: ${i18n.s('common:more')}`}
          onPress={() => showRoundMenu(meet, name, matches)}
          style={styles.menu}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  header: { justifyContent: 'center', backgroundColor: Colors.LIGHTBLUE },
  closed: { borderBottomWidth: 1, borderBottomColor: Colors.LIGHTERGRAY },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    minHeight: 44,
    paddingHorizontal: scale(16),
  },
  name: { flex: 1 },
  menu: { position: 'absolute', right: scale(38) },
});
