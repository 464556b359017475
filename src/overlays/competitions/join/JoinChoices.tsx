import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, LinkButton, scale, Text, verticalScale } from '~/components/ui';
import type { JoinModel } from './JoinModel';
import { isLocked, roleWithoutTeam } from './rules';

/** The title, and the ways to join without picking a team. */
export const JoinChoices = observer(({ model }: { model: JoinModel }) => {
  const { competition, join } = model;
  const role = roleWithoutTeam(competition);
  const asSpectator = i18n.s('CompetitionDetailOverlay:join_as_spectator');
  const alone =
    role === 'freeAgent'
      ? { label: asSpectator, ...join.button('spectator') }
      : {
          label: i18n.s('CompetitionDetailOverlay:join_as_free_agent'),
          onPress: () => void (model.isWritingNotes = true),
        };
  return (
    <View style={styles.head}>
      <Text size={24} weight={800} role="heading">
        {i18n.s('competitions:join_competition')}
      </Text>
      <LinkButton size={15} label={competition.name} onPress={model.showCompetition} style={styles.name} />
      {!isLocked(competition) && (
        <>
          <View style={[styles.buttons, role && styles.last]}>
            <Button size="sm" type="blue-stroke" style={styles.button} {...alone} />
            <Button
              size="sm"
              style={styles.button}
              label={i18n.s('CompetitionDetailOverlay:create_a_team')}
              onPress={model.createTeam}
            />
          </View>
          {!role && (
            <LinkButton
              size={14}
              label={asSpectator}
              onPress={() => join.run('spectator')}
              style={styles.link}
            />
          )}
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  head: { paddingHorizontal: scale(16), paddingBottom: verticalScale(4) },
  name: { alignSelf: 'flex-start', marginTop: -8 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(10), marginVertical: verticalScale(4) },
  last: { marginBottom: verticalScale(12) },
  button: { flexGrow: 1, paddingHorizontal: scale(10) },
  link: { alignSelf: 'center' },
});
