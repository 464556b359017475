import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Button, Colors, IconButton, scale, Tag, Text, Touchable } from '~/components/ui';
import { teamName } from '../matches/card/sides';
import { standingOf } from '../standingsOf';
import type { ManageSeedsModel, SeedRow } from './ManageSeedsModel';

interface Props {
  model: ManageSeedsModel;
  row: SeedRow;
  isFirst: boolean;
  isLast: boolean;
}

function BracketTag({ seed }: { seed: number }) {
  if (!seed) return <Tag size="sm">{i18n.s('competitions:no_bracket')}</Tag>;
  return (
    <Tag size="sm" color={seed > 0 ? 'green' : 'yellow'}>
      {i18n.s(seed > 0 ? 'matches:playoffs' : 'matches:consolation')}
    </Tag>
  );
}

export const ManageSeedsTeam = observer(({ model, row, isFirst, isLast }: Props) => {
  const { competition, isPlayoffs, seedingFixed } = model;
  const { team, seed } = row;
  const isSeeded = isPlayoffs ? seed > 0 : seed < 0;
  const name = teamName(competition, team);
  const place = standingOf(competition, team.id)?.place;
  const arrow = (step: 1 | -1, disabled: boolean) => (
    <IconButton
      icon="ico-download"
      label={i18n.s(step > 0 ? 'competitions:seed_down' : 'competitions:seed_up', { name })}
      color={disabled ? Colors.LIGHTGRAY : Colors.BLUE}
      disabled={disabled}
      style={step < 0 && styles.turned}
      onPress={() => model.move(row, step)}
    />
  );
  return (
    <View style={[styles.row, !isFirst && styles.divided]}>
      {isSeeded && (
        <Text size={16} weight={800} color={Colors.BLUE} align="center" style={styles.seed}>
          {Math.abs(seed)}
        </Text>
      )}
      <TeamAvatar competition={competition} team={team} size={34} />
      <View style={styles.words}>
        <Text type="item" size={14} numberOfLines={2}>
          {name}
        </Text>
        <View style={styles.details}>
          {!isSeeded && <BracketTag seed={seed} />}
          {place && team.group ? (
            <Text type="note">{i18n.s('competitions:num_group_ranking', { place, group: team.group })}</Text>
          ) : null}
          {isSeeded && !seedingFixed && (
            <Touchable onPress={() => model.disqualify(row)}>
              <Text size={12} weight={700} color={Colors.RED}>
                {i18n.s('competitions:disqualify')}
              </Text>
            </Touchable>
          )}
        </View>
      </View>
      {isSeeded && !seedingFixed && (
        <View style={styles.arrows}>
          {arrow(-1, isFirst)}
          {arrow(1, isLast)}
        </View>
      )}
      {!isSeeded && (
        <Button
          size="xs"
          type="blue-stroke"
          label={i18n.s('competitions:qualify')}
          onPress={() => model.qualify(row)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(8), padding: scale(10) },
  divided: { borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  seed: { minWidth: scale(20) },
  words: { flex: 1 },
  details: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: scale(6) },
  arrows: { flexDirection: 'row', marginHorizontal: scale(-6) },
  turned: { transform: [{ rotate: '180deg' }] },
});
