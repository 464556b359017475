import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction, FormFrame } from '~/components/forms';
import { Button, Colors, Images, scale, Text, verticalScale } from '~/components/ui';
import { PictureDisc } from '../CelebrationCard';
import { CompetitionOverlay } from './CompetitionOverlay';
import { ColoredHeader } from './parts';

export default class ConfirmResetCompetitionOverlay extends CompetitionOverlay {
  override statusBarColor: string = Colors.RED;

  private readonly reset = new AsyncAction(async () => {
    const { app, competitions } = this.stores.services;
    const { isSuccess } = await competitions.competition.onCompetitionRestart(this.competitionId);
    if (!isSuccess) return;
    app.ui.indicate(i18n.s('ConfirmResetCompetitionOverlay:competition_reset'));
    await this.close();
  });

  protected renderPage() {
    return (
      <FormFrame
        header={
          <ColoredHeader
            title={i18n.s('competitions:reset_competition')}
            description={i18n.s('ConfirmResetCompetitionOverlay:description')}
            color={Colors.RED}
            onBack={this.close}
          />
        }
        footer={
          <Button
            type="red-bg"
            label={i18n.s('ConfirmResetCompetitionOverlay:confirm_and_reset')}
            {...this.reset.button()}
          />
        }
      >
        <Consequence
          picture={Images.freeAgent()}
          title={i18n.s('UpsertCompetitionOverlay:registration_open')}
          note={i18n.s('ConfirmResetCompetitionOverlay:registration_open_note')}
        />
        <Consequence
          picture={Images.match()}
          title={i18n.s('ConfirmResetCompetitionOverlay:matches_reset')}
          note={i18n.s('ConfirmResetCompetitionOverlay:matches_reset_note')}
        />
      </FormFrame>
    );
  }
}

const Consequence = ({
  picture,
  title,
  note,
}: {
  picture: ImageSourcePropType;
  title: string;
  note: string;
}) => (
  <View style={styles.row}>
    <PictureDisc picture={picture} color={Colors.LIGHTBLUE} size={56} />
    <View style={styles.words}>
      <Text type="item">{title}</Text>
      <Text type="note">{note}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), paddingVertical: verticalScale(8) },
  words: { flex: 1 },
});
