import { MEET_PARTICIPANT_TEAMS } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { FormRow, RowGroup, SwitchRow } from '~/components/forms';
import { LinkButton, SideScroll, Text } from '~/components/ui';
import stores from '~/stores';
import { withCount } from '../selection';
import { BibChoice } from './BibChoice';
import { type GenerateTeamsModel, MIN_TEAMS } from './GenerateTeamsModel';

const HOUR = 3600;
const REVEAL_TIMES = [300, HOUR, 2 * HOUR, 4 * HOUR, 24 * HOUR];

const durationText = (seconds: number) =>
  seconds % HOUR
    ? i18n.s('GenerateTeamsOverlay:num_mins', { num: Math.round(seconds / 60) })
    : i18n.s('GenerateTeamsOverlay:num_hours', { num: seconds / HOUR });

const revealText = (seconds: number) =>
  `${durationText(seconds)} ${i18n.s('GenerateTeamsOverlay:before_meet_start')}`;

function chooseRevealTime(model: GenerateTeamsModel): void {
  stores.services.app.ui.showActionSheet({
    title: i18n.s('GenerateTeamsOverlay:when_participants_see_teams'),
    options: REVEAL_TIMES.map((seconds) => ({
      key: String(seconds),
      text: revealText(seconds),
      action: () => (model.blindTeamsTime = seconds),
    })),
  });
}

export const TeamOptions = observer(({ model }: { model: GenerateTeamsModel }) => {
  const { teamIds, blindTeamsTime } = model;
  const balance = (
    field: 'balanceSkill' | 'balanceGender' | 'balancePositions',
    icon: IconName,
    text: string,
  ) => (
    <SwitchRow
      icon={icon}
      title={i18n.s(text)}
      value={model[field]}
      onChange={(isOn) => (model[field] = isOn)}
    />
  );
  return (
    <View style={styles.options}>
      <RowGroup>
        {balance('balanceSkill', 'ico-podium', 'GenerateTeamsOverlay:balance_skill')}
        {balance('balanceGender', 'ico-gender', 'GenerateTeamsOverlay:balance_gender')}
        {balance('balancePositions', 'ico-focus', 'GenerateTeamsOverlay:balance_positions')}
      </RowGroup>
      <RowGroup>
        <SwitchRow
          icon="ico-eyeslash"
          title={i18n.s('GenerateTeamsOverlay:blind_teams')}
          value={blindTeamsTime > 0}
          onChange={(isOn) => (isOn ? chooseRevealTime(model) : (model.blindTeamsTime = 0))}
        />
        {blindTeamsTime > 0 && (
          <FormRow icon="ico-timer" title={revealText(blindTeamsTime)}>
            <LinkButton label={i18n.s('common:change')} onPress={() => chooseRevealTime(model)} />
          </FormRow>
        )}
      </RowGroup>
      <View style={styles.teams}>
        <Text type="section" role="heading">
          {withCount(i18n.s('common:teams'), teamIds.length)}
        </Text>
        <SideScroll>
          {MEET_PARTICIPANT_TEAMS.map((teamId) => {
            const isChosen = teamIds.includes(teamId);
            return (
              <BibChoice
                key={teamId}
                teamId={teamId}
                isChosen={isChosen}
                disabled={!isChosen && !model.canAddTeam}
                onPress={() => model.toggleTeam(teamId)}
              />
            );
          })}
        </SideScroll>
        {teamIds.length === MIN_TEAMS && <Text type="note">{i18n.s('GenerateTeamsOverlay:min_teams')}</Text>}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  options: { gap: verticalScale(12), padding: scale(12), paddingBottom: 0 },
  teams: { gap: verticalScale(4), marginLeft: scale(4), marginRight: scale(-12) },
});
