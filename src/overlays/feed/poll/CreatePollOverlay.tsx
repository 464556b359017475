/*
 * Edits the options and the two settings of a poll and passes the poll to the route's callback on
 * saving. Existing options are edited directly in their text fields, while new ones go through the
 * shared OptionEntry, whose add function appends them to the poll. Saving runs in a fixed order:
 * the pending entry first, then tidyPoll, then the callback, and closing last. A duplicate answer
 * stops it before the callback and shows an error under the options.
 */
import { MAX_LENGTH } from 'contract';
import { observable } from 'mobx';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { AddOptionButton, NewOptionField } from '~/components/content/poll/NewOption';
import { OptionEntry } from '~/components/content/poll/OptionEntry';
import { pollStyles } from '~/components/content/poll/pollStyles';
import { FormFrame, showFirstError } from '~/components/forms';
import {
  Colors,
  FieldError,
  IconButton,
  OverlayHeader,
  scale,
  SvgIcon,
  Tappable,
  Text,
  TextInput,
} from '~/components/ui';
import { ContentPoll, type ContentPollOption } from '~/stores/content';
import { tidyPoll } from './tidyPoll';

/** Builds or changes the poll of the post that is being written. It is saved with that post. */
export default class CreatePollOverlay extends BaseOverlay<{ poll?: ContentPoll | null }> {
  /**
   * A poll from the route is used directly, with no copy made here, so the fields write to that
   * object while the user types. Without one, editing starts from a new poll.
   */
  private readonly poll = this.route.data.poll ?? new ContentPoll(this.stores.states, {});
  @observable private accessor error = '';

  private readonly entry = new OptionEntry({
    poll: () => this.poll,
    add: (answer) => {
      this.poll.addOption(answer);
      return true;
    },
    staysOpen: true,
  });

  /**
   * The pending entry is saved first, so that text still in the new option field is checked along
   * with the rest. If that returns false, nothing else happens. The answers "Yes" and "Yes " are
   * both "Yes" after trimming, so two options give one distinct answer and the duplicate error
   * appears. The trimming and the removal of blanks stay in the poll even then.
   */
  private readonly save = async () => {
    if (!(await this.entry.save())) return;
    if (!tidyPoll(this.poll)) {
      this.error = i18n.s('common:duplicate_poll_option');
      return showFirstError();
    }
    // Blank options are already gone here. If none remain, the callback is skipped and the overlay
    // just closes.
    if (this.poll.options.length) this.route.callback?.(this.poll);
    await this.close();
  };

  private readonly add = () => {
    this.entry.isOpen = true;
    void this.entry.save();
  };

  override template() {
    const { poll } = this;
    const header = (
      <OverlayHeader
        title={i18n.s('CreatePollOverlay:header')}
        showBackButton
        onBack={this.close}
        buttons={[{ text: i18n.s('CreatePollOverlay:header_right_button'), action: this.save }]}
      />
    );
    return (
      <FormFrame header={header}>
        <View style={pollStyles.list}>
          {poll.options.map(this.renderOption)}
          <FieldError error={this.error} />
          <NewOptionField entry={this.entry} />
          <AddOptionButton onPress={this.add} />
        </View>
        <View style={styles.settings}>
          <PollSetting
            label={i18n.s('CreatePollOverlay:addition_allowance')}
            isOn={poll.allowNewOptions}
            onToggle={() => (poll.allowNewOptions = !poll.allowNewOptions)}
          />
          <PollSetting
            label={i18n.s('CreatePollOverlay:multiple_selection_allowance')}
            isOn={poll.allowMultiple}
            onToggle={() => (poll.allowMultiple = !poll.allowMultiple)}
          />
        </View>
      </FormFrame>
    );
  }

  /**
   * The key is the index because the answer changes with each keystroke. A key made from the
   * answer would remount the input and lose the focus while typing.
   */
  private readonly renderOption = (option: ContentPollOption, index: number) => (
    <View key={index} style={pollStyles.box}>
      <View style={pollStyles.circle} />
      <TextInput
        aria-label={`${i18n.s('common:poll')} ${index + 1}`}
        placeholder={i18n.s('common:write_your_option')}
        value={option.answer}
        maxLength={MAX_LENGTH.pollAnswer}
        onChangeText={(answer) => {
          option.answer = answer;
          // The duplicate message may no longer hold once an answer changes or an option is
          // removed, so both handlers clear it. The next save checks again.
          this.error = '';
        }}
        style={pollStyles.input}
      />
      <IconButton
        icon="ico-cancel"
        size={14}
        color={Colors.DARKGRAY}
        label={`${i18n.s('common:remove')}: ${option.answer}`}
        onPress={() => {
          this.poll.removeOption(option);
          this.error = '';
        }}
      />
    </View>
  );
}

/**
 * The checkbox holds no state. It draws isOn and reports presses, and the poll's own flags are
 * what onToggle flips.
 */
const PollSetting = ({ label, isOn, onToggle }: { label: string; isOn: boolean; onToggle: () => void }) => (
  <Tappable role="checkbox" aria-checked={isOn} onPress={onToggle} style={styles.setting}>
    <View style={[styles.box, isOn && styles.checked]}>
      {isOn && <SvgIcon name="ico-checkmark" size={12} color={Colors.WHITE} />}
    </View>
    <Text size={14}>{label}</Text>
  </Tappable>
);

const styles = StyleSheet.create({
  settings: {
    marginTop: scale(12),
    paddingTop: scale(8),
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTERGRAY,
  },
  setting: { flexDirection: 'row', alignItems: 'center', gap: scale(10), minHeight: 44 },
  box: {
    width: scale(22),
    height: scale(22),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: scale(1.2),
    borderRadius: scale(5),
    borderColor: Colors.GRAY,
  },
  checked: { borderColor: Colors.BLUE, backgroundColor: Colors.BLUE },
});
