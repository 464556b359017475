import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { AsyncAction } from '~/components/forms';
import { Button, Footer, OverlayHeader } from '~/components/ui';
import type { GenerateTeamsModel } from './GenerateTeamsModel';
import type { PlayerDraft } from './PlayerDraft';
import { PreviewTeam } from './PreviewTeam';

interface Props {
  model: GenerateTeamsModel;
  onSelect: (draft: PlayerDraft) => void;
  save: AsyncAction<[GenerateTeamsModel]>;
}

export const PreviewTeams = observer(({ model, onSelect, save }: Props) => (
  <View style={styles.page}>
    <OverlayHeader
      title={i18n.s('GenerateTeamsOverlay:preview_teams')}
      showBackButton
      onBack={model.leavePreview}
    />
    <ScrollView>
      {model.teams?.map((team) => (
        <PreviewTeam key={team.teamId} model={model} team={team} onSelect={onSelect} />
      ))}
    </ScrollView>
    <Footer style={styles.footer}>
      <Button
        type="blue-stroke"
        label={i18n.s('GenerateTeamsOverlay:regenerate')}
        disabled={save.isBusy}
        onPress={model.leavePreview}
        style={[styles.button, styles.wide]}
      />
      <Button label={i18n.s('common:confirm')} {...save.button(model)} style={styles.button} />
    </Footer>
  </View>
));

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  footer: { flexDirection: 'row', gap: scale(8) },
  button: { flex: 2, paddingHorizontal: scale(4) },
  /** "Change options" needs more room than "Confirm". */
  wide: { flex: 3 },
});
