/*
 * Heads the join page with a link to the competition and the buttons for joining alone or with a
 * new team. joinChoices decides which ways are open, and the layout follows from that. A spectator
 * joins at once, while a free agent is first sent to the notes popup.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, LinkButton, scale, Text, verticalScale } from '~/components/ui';
import type { JoinModel } from './JoinModel';
import { joinChoices } from './rules';

/** The title, and the ways to join without picking a team. */
export const JoinChoices = observer(({ model }: { model: JoinModel }) => {
  const { competition, join } = model;
  const { teamRefusal, asFreeAgent, asSpectator } = joinChoices(competition);
  // Holds the label and the props of the join action together, so the same choice can fill the
  // main button or lend its label to the link.
  const watch = { label: i18n.s('CompetitionDetailOverlay:join_as_spectator'), ...join.button('spectator') };
  // Only opens the popup. The request is sent from there, once the player presses its join button.
  const playAlone = {
    label: i18n.s('CompetitionDetailOverlay:join_as_free_agent'),
    onPress: () => void (model.isWritingNotes = true),
  };
  // With both choices open, the free agent takes the button and the spectator drops to the link
  // below. With only one, that one takes the button and there is no link, so the row gets the
  // larger bottom margin.
  const hasLink = asFreeAgent && asSpectator;
  return (
    <View style={styles.head}>
      <Text size={24} weight={800} role="heading">
        {i18n.s('competitions:join_competition')}
      </Text>
      <LinkButton size={15} label={competition.name} onPress={model.showCompetition} style={styles.name} />
      <View style={[styles.buttons, !hasLink && styles.last]}>
        {(asFreeAgent || asSpectator) && (
          <Button size="sm" type="blue-stroke" style={styles.button} {...(asFreeAgent ? playAlone : watch)} />
        )}
        {!teamRefusal && (
          <Button
            size="sm"
            style={styles.button}
            label={i18n.s('CompetitionDetailOverlay:create_a_team')}
            onPress={model.createTeam}
          />
        )}
      </View>
      {hasLink && (
        <LinkButton size={14} label={watch.label} onPress={() => join.run('spectator')} style={styles.link} />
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
