/*
 * Presents the editor's current format for a last look in a sheet at the bottom: the totals first,
 * then one StageSummary per stage, then the reset warning and the buttons. The component keeps no
 * state of its own. Its parent decides when it is visible, runs the save through confirm and
 * passes back a failure to show above the buttons. Being an observer, it follows changes in the
 * editor while it is open.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  Button,
  Colors,
  FieldError,
  Footer,
  IconButton,
  Modal,
  ModalAnchor,
  safeTopSpace,
  scale,
  Text,
  verticalScale,
} from '~/components/ui';
import type { FormatEditor } from '../FormatEditor';
import { showFormatHelp } from '../help';
import { Figure, FormatWarning } from './parts';
import { StageSummary } from './StageSummary';

interface Props {
  editor: FormatEditor;
  /**
   * Controlled by the parent: onClose only asks for closing, and the sheet stays until this
   * becomes false.
   */
  visible: boolean;
  /** Why the last save failed. */
  failure?: string;
  /**
   * Spread onto the confirm button as it is, so its names must match the button's props. While
   * isBusy is true, the sheet also blocks its own ways out.
   */
  confirm: { isBusy: boolean; onPress: () => Promise<void> };
  /**
   * Called from the backdrop, the back button and the help icon, but not after a successful save;
   * closing then is up to onPress or the parent.
   */
  onClose: () => void;
}

/** Shows what the format will produce, stage by stage, before it is saved. */
export const UpsertMatchFormatPreviewModalComponent = observer(
  ({ editor, visible, failure, confirm, onClose }: Props) => {
    const {
      matchFormatSummary: summary,
      drawFormatData: format,
      competition: { isSinglePlayer },
    } = editor;
    const title = i18n.s('UpsertMatchFormatOverlay:review');
    // Asks for closing before it opens the help, so that the sheet does not stay in front of the
    // FAQ.
    const onShowFAQs = () => {
      onClose();
      showFormatHelp();
    };
    // During a save the backdrop has no handler, the back button is disabled and the help icon is
    // gone, so the user cannot leave through them before the result is known. Stages are keyed by
    // their type, which requires that a summary holds each type at most once. Their numbers follow
    // the array order: pool play gives 1 for the pools, 2 for the playoffs and 3 for a consolation
    // bracket.
    return (
      <Modal
        isVisible={visible}
        label={title}
        anchor={ModalAnchor.Bottom}
        onBackdropPress={confirm.isBusy ? undefined : onClose}
      >
        <View style={styles.sheet}>
          <ScrollView tabIndex={0} contentContainerStyle={styles.content}>
            <View>
              <View style={styles.header}>
                <Text size={18} weight={700} role="heading">
                  {title}
                </Text>
                {!editor.isElimination && !confirm.isBusy && (
                  <IconButton
                    icon="ico-question-mark-circle"
                    size={18}
                    color={Colors.BLUE}
                    label={i18n.s('UpsertMatchFormatOverlay:learn_more_about_competition_format')}
                    onPress={onShowFAQs}
                  />
                )}
              </View>
              <Text size={14} weight={500} color={Colors.DARKGRAY}>
                {i18n.s('UpsertMatchFormatOverlay:explanation_text')}
              </Text>
              <Text size={14} weight={700}>{`${format.title} • ${format.type}`}</Text>
            </View>
            <View style={styles.figures}>
              <Figure
                isLarge
                value={summary.total_matches}
                caption={i18n.s('UpsertMatchFormatOverlay:total_matches')}
              />
              <Figure
                isLarge
                value={summary.num_teams}
                caption={i18n.s(isSinglePlayer ? 'common:players' : 'common:teams')}
              />
              {editor.isPoolPlay && (
                <Figure isLarge value={summary.num_groups} caption={i18n.s('matches:pools')} />
              )}
            </View>
            {summary.stages.map((stage, index) => (
              <StageSummary
                key={stage.type}
                stage={stage}
                number={index + 1}
                isSinglePlayer={isSinglePlayer}
              />
            ))}
          </ScrollView>
          <Footer>
            <FormatWarning text={editor.resetMatchesWarning} />
            <View style={styles.actions}>
              <FieldError error={failure} />
              <View style={styles.buttons}>
                <Button
                  type="blue-stroke"
                  size="sm"
                  label={i18n.s('UpsertMatchFormatOverlay:back_to_editing')}
                  disabled={confirm.isBusy}
                  onPress={onClose}
                  style={styles.button}
                />
                <Button size="sm" label={i18n.s('common:confirm')} {...confirm} style={styles.button} />
              </View>
            </View>
          </Footer>
        </View>
      </Modal>
    );
  },
);

/**
 * The sheet may shrink below the height of its content, which leaves the overflow to the
 * ScrollView and keeps the footer with its buttons in view. The top margin keeps it clear of the
 * safe area, and the hidden overflow clips the content to the rounded corners.
 */
const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    marginTop: safeTopSpace + verticalScale(40),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  content: { gap: verticalScale(12), padding: scale(16), paddingTop: scale(12) },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  figures: {
    flexDirection: 'row',
    paddingVertical: scale(10),
    paddingHorizontal: scale(4),
    borderRadius: scale(16),
    backgroundColor: Colors.PALEYELLOW,
  },
  actions: { gap: verticalScale(8) },
  buttons: { flexDirection: 'row', gap: scale(10) },
  button: { flex: 1, paddingHorizontal: scale(6), minHeight: scale(46) },
});
