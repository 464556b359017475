import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { ChoiceTile, RadioGroup } from '~/components/forms';
import { ageGroupOptions } from '~/components/players/choices';
import { Question } from './Question';

/** An onboarding step or, when opened with a `context`, the editor of this one field. */
export default class AgeGroupOverlay extends BaseOverlay<{ context?: string }> {
  private readonly onNext = () =>
    this.route.data.context
      ? this.close()
      : this.stores.services.navigation.post('/overlays/onboard/completed');

  override template() {
    const { ageGroup } = this.stores.states.user;
    return (
      <Question
        title={i18n.s('AgeGroupOverlay:age_group_title')}
        note={i18n.s('AgeGroupOverlay:age_group_description')}
        onBack={this.close}
        onNext={ageGroup ? this.onNext : undefined}
      >
        <RadioGroup
          label={i18n.s('AgeGroupOverlay:age_group_title')}
          heading="none"
          look="rows"
          options={ageGroupOptions()}
          value={ageGroup}
          onChange={(value) => this.stores.services.user.updateAgeGroup(value)}
          renderOption={(choice) => <ChoiceTile {...choice} isOnlyQuestion style={styles.choice} />}
          optionsStyle={styles.choices}
        />
      </Question>
    );
  }
}

const styles = StyleSheet.create({
  choices: { gap: verticalScale(12) },
  choice: { minHeight: scale(84) },
});
