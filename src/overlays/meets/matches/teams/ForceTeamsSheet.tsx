/*
 * Lets the host change how one player is placed, in a sheet that serves both the options and the
 * preview. It reads the current place from the model and sends choices back through the model's
 * methods, which decide whether they touch the draft or the generated teams. The level and
 * position sections need a sport, and the position section also needs that sport to have
 * positions. The team section is there in either case.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { FloatingSheet } from '~/components/activityForm/FloatingSheet';
import { displayName, playerOf } from '~/components/participants';
import { levelName, positionName } from '~/components/sports/sportNames';
import { ChoicePill, SvgIcon, Text } from '~/components/ui';
import { ParticipantPicture } from '../../participants/ParticipantPicture';
import { BibChoice } from './BibChoice';
import type { GenerateTeamsModel } from './GenerateTeamsModel';
import type { PlayerDraft } from './PlayerDraft';
import { PlayerName } from './PlayerName';

interface Props {
  model: GenerateTeamsModel;
  draft: PlayerDraft;
  /**
   * Separate from the draft, so that the parent can hide the sheet while its content stays in
   * place.
   */
  visible: boolean;
  onClose: () => void;
}

/**
 * A plain function and not a component: it is called during the sheet's render, so what it lays
 * out belongs to the sheet itself.
 */
const section = (caption: string, choices: ReactNode) => (
  <View style={styles.section}>
    <Text size={11} weight={700} uppercase color={Colors.DARKGRAY}>
      {caption}
    </Text>
    <View style={styles.choices}>{choices}</View>
  </View>
);

/** Sets one player's level, team or position. Each choice closes it. */
export const ForceTeamsSheet = observer(({ model, draft, visible, onClose }: Props) => {
  const { meet } = model;
  const { sport } = meet;
  // The header shows the player's own level, which stays the same whatever is forced below.
  const { participant, ownLevel } = draft;
  // Taken from the model and not from the draft, because in the preview a player stands where the
  // generator or a later move has put them, which may differ from what was forced.
  const { teamId, positionId } = model.placeOf(draft);
  // An empty list where there is no player or no favorite, so that no position gets a star.
  const favorites = playerOf(participant)?.sportPositionIds ?? [];
  // Wraps a change into a press handler. The outer call happens during render and changes nothing;
  // the inner function runs on the press, first the change and then the close.
  const choose = (change: () => void) => () => {
    change();
    onClose();
  };
  // The level pill compares with the draft's effective level, so one can be marked before anything
  // is forced. Pressing a marked level sets it again, whereas pressing the marked position clears
  // it, and so does pressing the marked team while there is no preview.
  return (
    <FloatingSheet
      visible={visible}
      label={displayName(meet, participant)}
      buttons={[{ text: i18n.s('common:close'), color: Colors.RED, onPress: onClose }]}
      onClose={onClose}
    >
      <View style={styles.header}>
        <ParticipantPicture participant={participant} startDateTime={meet.startDateTime} size={48} />
        <View style={styles.words}>
          <PlayerName meet={meet} participant={participant} size={16} showGender />
          {sport && ownLevel && <Text type="note">{levelName(sport, ownLevel)}</Text>}
        </View>
      </View>
      <ScrollView style={styles.sections}>
        {sport &&
          section(
            `${i18n.s('GenerateTeamsOverlay:override_skill_level')} ${i18n.s('GenerateTeamsOverlay:only_for_this_meet')}`,
            sport.levels.map((level) => (
              <ChoicePill
                key={level.id}
                label={levelName(sport, level)}
                isChosen={level.id === draft.level?.id}
                onPress={choose(() => model.chooseLevel(draft, level))}
              />
            )),
          )}
        {section(
          i18n.s('GenerateTeamsOverlay:fore_team'),
          model.teamIds.map((id) => (
            <BibChoice
              key={id}
              teamId={id}
              isChosen={id === teamId}
              onPress={choose(() => model.chooseTeam(draft, id))}
            />
          )),
        )}
        {sport &&
          sport.positions.length > 0 &&
          section(
            i18n.s('GenerateTeamsOverlay:fore_position'),
            sport.positions.map((position) => (
              <View key={position.id}>
                <ChoicePill
                  label={positionName(sport, position)}
                  isChosen={position.id === positionId}
                  onPress={choose(() => model.choosePosition(draft, position.id))}
                />
                {favorites.includes(position.id) && (
                  <SvgIcon name="ico-star-fill" size={16} color={Colors.RED} style={styles.star} />
                )}
              </View>
            )),
          )}
      </ScrollView>
    </FloatingSheet>
  );
});

/**
 * The sections take at most 60% of the window's height, 480 of 800 for example, and scroll beyond
 * that, so the player's header above them stays in view.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(16) },
  words: { flex: 1 },
  sections: { maxHeight: window.height * 0.6 },
  section: {
    gap: verticalScale(6),
    paddingHorizontal: scale(16),
    paddingVertical: scale(10),
    borderTopWidth: 1,
    borderTopColor: Colors.WHITEGRAY,
  },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(6) },
  star: { position: 'absolute', top: scale(-5), right: scale(-3) },
});
