/*
 * Shows a floating sheet for one score set, where the user can switch its type, ask to delete it
 * or open the explanation of the sport's stats. The component holds no state: the parent controls
 * whether it is visible and carries out the deletion. A new type is written to the score itself
 * and then passed on for saving, while a deletion goes through a confirmation prompt first.
 */
import { CompetitionScoreType, type Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { FloatingSheet } from '~/components/activityForm/FloatingSheet';
import { RadioGroup } from '~/components/forms';
import { showAboutStats } from '~/components/matches/scoring';
import { ChoicePill, Colors, IconButton, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { ScoreSet } from '~/stores/competitions/scores/ScoreEntry';

interface Props {
  visible: boolean;
  score: ScoreSet;
  sport: Sport | undefined;
  /** Runs once the user has confirmed. */
  onDelete: () => void;
  onClose: () => void;
}

const { Standard, Tiebreaker } = CompetitionScoreType;

/** Changes the type of a set, or deletes it. Every action closes the sheet. */
export const EditScoreModal = observer(({ visible, score, sport, onDelete, onClose }: Props) => {
  // One title names the sheet, its heading and the radio group.
  const title = sportText(sport, 'CompetitionMatchDetailOverlay:edit_score');
  const changeType = (type: CompetitionScoreType) => {
    // The score is changed in place and the same object goes to updateScore, so the type must be
    // set before that call. The sheet then closes without waiting for a result.
    score.scoreType = type;
    stores.services.competitions.score.updateScore(score.id, score);
    onClose();
  };
  // The sheet closes before the prompt opens, so a user who declines is back on the page and not
  // in the sheet. The set is untouched until onConfirm runs.
  const askToDelete = () => {
    onClose();
    stores.services.app.ui.confirm({
      body: sportText(sport, 'matches:delete_score_set_prompt_with_scores'),
      yes: i18n.s('common:delete'),
      onConfirm: onDelete,
    });
  };
  return (
    <FloatingSheet
      visible={visible}
      label={title}
      buttons={[{ text: i18n.s('common:dismiss'), color: Colors.BLACK, onPress: onClose }]}
      onClose={onClose}
    >
      <View style={styles.row}>
        <Text type="section" role="heading" numberOfLines={1} style={styles.grow}>
          {title}
        </Text>
        <IconButton
          icon="ico-trash"
          color={Colors.RED}
          label={sportText(sport, 'matches:remove_set')}
          onPress={askToDelete}
        />
      </View>
      <RadioGroup
        label={title}
        heading="none"
        look="tiles"
        options={[
          { value: Standard, label: i18n.s('CompetitionMatchDetailOverlay:standard') },
          { value: Tiebreaker, label: sportText(sport, 'matches:tiebreaker') },
        ]}
        value={score.scoreType}
        onChange={changeType}
        renderOption={(choice) => <ChoicePill {...choice} style={styles.type} />}
        style={styles.types}
      />
      {sport?.stats.length ? (
        <Touchable
          onPress={() => {
            // The sport is known to be set here, because this row exists only for a sport with at
            // least one stat. The ternary around it yields null for an empty list; with && the
            // length 0 itself would be rendered, which React Native does not accept outside a
            // Text.
            onClose();
            showAboutStats(sport);
          }}
          style={[styles.row, styles.about]}
        >
          <Text size={13} style={styles.grow}>
            {i18n.s('CompetitionMatchDetailOverlay:see_stat_definitions')}
          </Text>
          <SvgIcon name="ico-question-mark-circle" size={16} color={Colors.BLUE} />
        </Touchable>
      ) : null}
    </FloatingSheet>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: scale(52),
    paddingLeft: scale(16),
    paddingRight: scale(6),
  },
  type: { flex: 1, justifyContent: 'center', minHeight: 44 },
  grow: { flex: 1 },
  types: { marginHorizontal: scale(16), marginBottom: scale(16) },
  about: { paddingRight: scale(16), borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
});
