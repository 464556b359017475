import { View } from 'react-native';
import { Colors, FieldError, type IconName, SvgIcon, Text, Touchable } from '~/components/ui';
import { RowLabel, rowStyle, rowTextStyle } from './FormRow';

interface Props {
  icon: IconName;
  /** The question. It moves above the answer once there is one. */
  placeholder: string;
  /** The answer. */
  name?: string | null;
  /** A second line of the answer, such as a place's address. */
  detail?: string | null;
  /** Turns an unanswered question red. */
  isValidError?: boolean;
  error?: string;
  action: () => void;
}

/** A row for a long answer, such as when and where: it asks for a value, or shows the chosen one. */
export const Setting = ({ icon, placeholder, name, detail, isValidError, error, action }: Props) => (
  <Touchable onPress={action} style={rowStyle}>
    {name ? (
      <>
        <SvgIcon name={icon} size={20} color={Colors.BLUE} />
        <View style={rowTextStyle}>
          <Text type="note">{placeholder}</Text>
          <Text type="item">{name}</Text>
          {detail?.trim() ? <Text type="note">{detail}</Text> : null}
          <FieldError error={error} />
        </View>
      </>
    ) : (
      <RowLabel icon={icon} title={placeholder} hasError={isValidError} error={error} />
    )}
    <SvgIcon name="ico-arrow-right" size={14} color={Colors.MEDIUMGRAY} />
  </Touchable>
);
