import { PlayerGender } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { ChoiceTile, RadioGroup } from '~/components/forms';
import { genderOptions } from '~/components/players/choices';
import { Question } from './Question';

/** An onboarding step or, when opened with a `context`, the editor of this one field. */
export default class GenderOverlay extends BaseOverlay<{ context?: string }> {
  private readonly onNext = () =>
    this.route.data.context
      ? this.close()
      : this.stores.services.navigation.post('/overlays/onboard/age-group');

  override template() {
    const { gender } = this.stores.states.user;
    return (
      <Question
        title={i18n.s('GenderOverlay:gender_title')}
        note={i18n.s('GenderOverlay:gender_description')}
        onBack={this.close}
        onNext={gender ? this.onNext : undefined}
      >
        <RadioGroup
          label={i18n.s('GenderOverlay:gender_title')}
          heading="none"
          look="tiles"
          options={genderOptions().filter(({ value }) => value !== PlayerGender.NonBinary)}
          value={gender}
          onChange={(value) => this.stores.services.user.updateGender(value)}
          renderOption={(choice) => <ChoiceTile {...choice} isOnlyQuestion style={styles.choice} />}
          optionsStyle={styles.choices}
        />
      </Question>
    );
  }
}

const styles = StyleSheet.create({
  choices: { gap: scale(12) },
  choice: { flex: 1, minHeight: scale(166), gap: scale(16) },
});
