import { PlayerGender } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { ChoiceTile } from '~/components/forms/ChoiceTile';
import { GENDERS } from '~/components/players/choices';
import { Question } from './Question';

const CHOICES = GENDERS.filter(({ value }) => value !== PlayerGender.NonBinary);

/** A step of its own, or, opened with a `context`, the editor of this one answer. */
export default class GenderOverlay extends BaseOverlay {
  override componentName = 'GenderOverlay';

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
        <View role="radiogroup" aria-label={i18n.s('GenderOverlay:gender_title')} style={styles.choices}>
          {CHOICES.map(({ value, label, icon }) => (
            <ChoiceTile
              key={value}
              isOnlyQuestion
              icon={icon}
              label={i18n.s(label)}
              isChosen={value === gender}
              onPress={() => this.stores.services.user.updateGender(value)}
              style={styles.choice}
            />
          ))}
        </View>
      </Question>
    );
  }
}

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', gap: scale(12) },
  choice: { flex: 1, minHeight: scale(166), gap: scale(16) },
});
