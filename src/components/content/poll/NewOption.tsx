import { MAX_LENGTH } from 'contract';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, FieldError, IconButton, SvgIcon, Text, TextInput, Touchable } from '~/components/ui';
import type { OptionEntry } from './OptionEntry';
import { pollStyles } from './pollStyles';

/** The field for a new option, while it is open. Enter and leaving the field both add the option. */
export const NewOptionField = observer(({ entry }: { entry: OptionEntry }) => {
  if (!entry.isOpen) return null;
  const placeholder = i18n.s('common:write_your_option');
  return (
    <View>
      <View style={[pollStyles.box, pollStyles.activeBox]}>
        <View style={pollStyles.circle} />
        <TextInput
          autoFocus
          aria-label={placeholder}
          placeholder={placeholder}
          value={entry.text}
          maxLength={MAX_LENGTH.pollAnswer}
          returnKeyType="done"
          blurOnSubmit={false}
          onChangeText={entry.type}
          onSubmitEditing={entry.save}
          onBlur={entry.leave}
          style={pollStyles.input}
        />
        <IconButton
          icon="ico-cancel"
          size={14}
          color={Colors.DARKGRAY}
          label={i18n.s('common:cancel')}
          // In a browser the press would first blur the field, which saves the option.
          {...{ onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() }}
          onPress={entry.close}
        />
      </View>
      <FieldError error={entry.error} />
    </View>
  );
});

export const AddOptionButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable onPress={onPress} style={pollStyles.link}>
    <SvgIcon name="ico-plus" size={14} color={Colors.BLUE} />
    <Text size={13} weight={700} color={Colors.BLUE}>
      {i18n.s('common:add')}
    </Text>
  </Touchable>
);
