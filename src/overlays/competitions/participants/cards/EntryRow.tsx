import { CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, scale, SvgIcon, Tappable, Text, Touchable } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import { poolTitle } from '../../matches/titles';
import { canOnTeam } from '../../participantSheets/rules/permissions';
import { entryName } from '../../participantSheets/texts';
import type { ParticipantsModel } from '../ParticipantsModel';
import { isPoolPlay, showsSeeds } from '../people';
import { CompetitionTeamCardComponent } from './CompetitionTeamCardComponent';
import { SinglePlayerRow } from './SinglePlayerRow';

interface Props {
  model: ParticipantsModel;
  team: CompetitionTeam;
}

interface Ends {
  isFirst: boolean;
  isLast: boolean;
}

/** A team or a single player, with its seed and the organiser's control for it. */
export const EntryRow = observer(({ model, team, ...ends }: Props & Ends) => {
  const { actions, competition, list } = model;
  const { isSinglePlayer, isUserAdmin, lockRegistration } = competition;
  const isInDraw = list === 'confirmed';
  const setsPool = isInDraw && isUserAdmin && isPoolPlay(competition) && !competition.hasStarted;
  const approves =
    list === 'pending' && isSinglePlayer && !lockRegistration && canOnTeam(competition, team, 'status');
  const control = setsPool ? (
    <PoolButton model={model} team={team} />
  ) : approves ? (
    <Button
      size="xs"
      type="blue-stroke"
      label={i18n.s('common:approve')}
      aria-label={`${i18n.s('common:approve')}: ${entryName(model.competition, team)}`}
      isBusy={model.isBusy(team.id)}
      onPress={() => model.run(team.id, () => actions.setTeamStatus(team, CompetitionTeamStatus.Confirmed))}
    />
  ) : undefined;
  return (
    <View style={styles.row}>
      {isInDraw && showsSeeds(competition) && <SeedCell model={model} team={team} {...ends} />}
      {isSinglePlayer ? (
        <SinglePlayerRow model={model} team={team}>
          {control}
        </SinglePlayerRow>
      ) : (
        <CompetitionTeamCardComponent
          competition={competition}
          team={team}
          onShowYourTeamTab={model.onShowYourTeamTab}
          style={styles.card}
        >
          {control}
        </CompetitionTeamCardComponent>
      )}
    </View>
  );
});

const PoolButton = observer(({ model, team }: Props) => {
  const label = team.group
    ? poolTitle(team.group)
    : i18n.s('CompetitionDetailParticipantsComponent:set_pool');
  return (
    <Touchable
      aria-label={`${label}: ${entryName(model.competition, team)}`}
      disabled={!model.competition.isBeforeStart}
      onPress={() => model.sheets.onOpenSetPoolModal(team)}
      style={[styles.pool, !team.group && styles.noPool]}
    >
      <Text size={11.5} weight={700} color={team.group ? Colors.BLACK : Colors.BLUE}>
        {label}
      </Text>
    </Touchable>
  );
});

const SeedCell = observer(({ model, team, isFirst, isLast }: Props & Ends) => {
  const { competition } = model;
  const movable = competition.isUserAdmin && competition.isBeforeStart;
  const arrow = (step: -1 | 1, disabled: boolean) => (
    <Tappable
      aria-label={i18n.s(step < 0 ? 'competitions:seed_up' : 'competitions:seed_down', {
        name: entryName(model.competition, team),
      })}
      disabled={disabled}
      onPress={() => model.moveSeed(team, step)}
      style={[styles.arrow, disabled && styles.disabled]}
    >
      <SvgIcon name={step < 0 ? 'ico-arrow-up' : 'ico-arrow-down'} size={14} color={Colors.BLUE} />
    </Tappable>
  );
  return (
    <View style={styles.seed}>
      {movable && arrow(-1, isFirst)}
      <Text size={14} weight={800} style={movable && styles.between}>
        {team.seed || '–'}
      </Text>
      {movable && arrow(1, isLast)}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: scale(12),
    paddingVertical: scale(5),
  },
  card: { flex: 1 },
  pool: {
    paddingHorizontal: scale(10),
    paddingVertical: scale(3),
    borderRadius: scale(24),
    borderWidth: scale(1),
    borderColor: Colors.LIGHTBLUE,
    backgroundColor: Colors.LIGHTBLUE,
  },
  noPool: { borderColor: Colors.BLUE, backgroundColor: Colors.WHITE },
  seed: { width: 44, marginLeft: scale(-10), alignItems: 'center', justifyContent: 'center' },
  // The two touch areas meet behind the number.
  between: { position: 'absolute', pointerEvents: 'none' },
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.4 },
});
