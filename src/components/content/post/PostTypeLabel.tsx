import { ContentType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, SvgIcon, Text } from '~/components/ui';
import { ContentTypeDescription, ContentTypeDescriptor } from '~/stores/content';

export const postTypeName = (type: ContentType): string => i18n.s(`common:${ContentTypeDescription[type]}`);

/** Nothing for an ordinary post. The text is black, since green and orange lack contrast on white. */
export function PostTypeLabel({ type }: { type: ContentType }) {
  const look = ContentTypeDescriptor[type];
  if (type === ContentType.Generic || !look) return null;
  return (
    <View style={styles.row}>
      <SvgIcon name={look.icon} size={13} color={look.color} />
      <Text size={12} weight={700}>
        {postTypeName(type)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: scale(5) } });
