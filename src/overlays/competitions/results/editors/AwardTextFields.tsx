import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, Text, TextField } from '~/components/ui';

type Field = ComponentProps<typeof TextField> & { value: string };

interface Props {
  name: Field;
  description: Omit<Field, 'label'>;
}

const CountedField = (props: Field & { maxLength: number }) => (
  <View>
    <TextField {...props} />
    <Text type="note" style={styles.counter}>{`${props.value.length}/${props.maxLength}`}</Text>
  </View>
);

export const AwardTextFields = ({ name, description }: Props) => (
  <>
    <CountedField maxLength={70} {...name} />
    <CountedField
      label={i18n.s('common:description')}
      placeholder={i18n.s('UpsertCompetitionAwardOverlay:award_description.example')}
      maxLength={150}
      multiline
      {...description}
    />
  </>
);

const styles = StyleSheet.create({ counter: { position: 'absolute', top: 0, right: scale(2) } });
