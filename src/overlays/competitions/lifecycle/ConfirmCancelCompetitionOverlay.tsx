import { CompetitionStatus, MAX_LENGTH } from 'contract';
import { observable } from 'mobx';
import { Keyboard, Pressable, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { AsyncAction, FormFrame } from '~/components/forms';
import { Button, Colors, TextInput, verticalScale } from '~/components/ui';
import { CompetitionOverlay } from './CompetitionOverlay';
import { ColoredHeader } from './parts';

export default class ConfirmCancelCompetitionOverlay extends CompetitionOverlay {
  override statusBarColor: string = Colors.RED;
  @observable private accessor cancelMessage = '';

  private readonly cancel = new AsyncAction(async () => {
    const { competition } = this.stores.services.competitions;
    const { isSuccess } = await competition.updateCompetitionStatus(
      CompetitionStatus.Cancelled,
      this.competitionId,
      this.cancelMessage,
    );
    if (isSuccess) await this.close();
  });

  protected renderPage() {
    const placeholder = i18n.s('ConfirmCancelCompetitionOverlay:cancel_competition_placeholder');
    return (
      <FormFrame
        header={
          <Pressable accessible={false} tabIndex={-1} onPress={Keyboard.dismiss}>
            <ColoredHeader
              title={i18n.s('competitions:cancel_competition')}
              description={`${i18n.s('competitions:cancel_competition.prompt')}\n${i18n.s('ConfirmCancelCompetitionOverlay:description')}`}
              color={Colors.RED}
              onBack={this.close}
            />
          </Pressable>
        }
        footer={
          <Button
            type="red-bg"
            label={i18n.s('ConfirmCancelCompetitionOverlay:confirm_and_cancel')}
            {...this.cancel.button()}
          />
        }
      >
        <TextInput
          multiline
          aria-label={placeholder}
          placeholder={placeholder}
          maxLength={MAX_LENGTH.message}
          value={this.cancelMessage}
          onChangeText={(text) => (this.cancelMessage = text)}
          style={styles.message}
        />
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({ message: { minHeight: verticalScale(200) } });
