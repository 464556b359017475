/*
 * Shows the editor's warnings above a row with the expected matches, the size of the field and the
 * button to the review. As an observer it redraws when the observable values it reads from the
 * editor change, so the parent passes no figures. A warning without text draws nothing, and the
 * button only calls onPreview, leaving it to the parent to open the review.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseStyles, Button, scale } from '~/components/ui';
import type { FormatEditor } from '../FormatEditor';
import { Figure, FormatWarning } from './parts';

/** The running summary at the bottom of the format editor. */
export const PreviewBottom = observer(
  ({ editor, onPreview }: { editor: FormatEditor; onPreview: () => void }) => (
    <>
      <FormatWarning text={editor.resetMatchesWarning} />
      <FormatWarning text={editor.capacityWarning} />
      <View style={styles.row}>
        <Figure
          value={editor.matchFormatSummary.total_matches}
          caption={i18n.s('UpsertMatchFormatOverlay:total_matches')}
        />
        <Figure
          value={editor.matchFormatSummary.num_teams}
          caption={i18n.s(editor.competition.isSinglePlayer ? 'common:players' : 'common:teams')}
        />
        <View style={BaseStyles.flex1}>
          <Button label={i18n.s('UpsertMatchFormatOverlay:review_button')} onPress={onPreview} />
        </View>
      </View>
    </>
  ),
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(18) },
});
