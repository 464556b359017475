import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import type { GroupTag } from '~/stores/groups';

interface Props {
  tags: readonly GroupTag[];
  isCollapse: boolean;
  onToggle: () => void;
}

const FEW = 2;

/** For which members of the club the meet is. */
export const ClubTags = observer(({ tags, isCollapse, onToggle }: Props) => {
  if (!tags.length) return null;
  const hasMore = tags.length > FEW;
  const shown = hasMore && isCollapse ? tags.slice(0, FEW) : tags;
  return (
    <View style={styles.row}>
      {shown.map(({ id, tag }) => (
        <View key={id} style={styles.chip}>
          <Text size={11} numberOfLines={1}>
            {tag}
          </Text>
        </View>
      ))}
      {hasMore && (
        <Touchable
          aria-expanded={!isCollapse}
          aria-label={i18n.s('common:see_more')}
          onPress={onToggle}
          style={styles.chip}
        >
          {isCollapse ? (
            <Text size={11} weight={700} color={Colors.BLUE}>
              +{tags.length - FEW}
            </Text>
          ) : (
            <SvgIcon name="ico-arrow-up" size={12} color={Colors.BLUE} />
          )}
        </Touchable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    width: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: scale(6),
    marginTop: verticalScale(8),
  },
  chip: {
    maxWidth: '100%',
    minHeight: scale(22),
    justifyContent: 'center',
    paddingHorizontal: scale(9),
    borderRadius: scale(12),
    backgroundColor: Colors.WHITE,
  },
});
