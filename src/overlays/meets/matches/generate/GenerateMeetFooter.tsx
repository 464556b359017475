import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Button, Footer, Tappable, Text } from '~/components/ui';
import { Problem } from '../Problem';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import type { MatchGeneration } from './MatchGeneration';

interface Props {
  model: GenerateMeetMatchesModel;
  generation: MatchGeneration;
}

export const GenerateMeetFooter = observer(({ model, generation }: Props) => {
  const { showPreview, preview, generate } = generation;
  const [first] = model.replaced;
  if (model.exceedLimits)
    return (
      <Footer>
        <Problem
          text={i18n.s(`MeetMatches:exceeds_limits.${model.isByTeams ? 'simple' : 'rotating'}`, {
            num: model.most,
          })}
        />
      </Footer>
    );
  return (
    <Footer style={styles.footer}>
      {first && (
        <Text size={14} weight={600} align="center">
          {i18n.s('MeetMatches:replaces_matches', { num: first.round! })}
        </Text>
      )}
      <View style={styles.row}>
        <Tappable onPress={generation.togglePreview} style={styles.link}>
          <Text size={15} weight={700} align="center" color={Colors.BLUE}>
            {i18n.s(showPreview ? 'common:cancel' : 'common:preview')}
          </Text>
        </Tappable>
        <Button
          label={i18n.s('MeetMatches:generate_matches')}
          disabled={showPreview && !preview}
          isBusy={generate.isBusy}
          onPress={generation.onGenerate}
          style={styles.button}
        />
      </View>
    </Footer>
  );
});

const styles = StyleSheet.create({
  footer: { gap: scale(8) },
  row: { flexDirection: 'row', gap: scale(12) },
  link: { minWidth: scale(100), justifyContent: 'center' },
  button: { flex: 1 },
});
