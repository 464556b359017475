/*
 * Shows a skill's name above its cred, on a yellow pill if it is a top skill. The values arrive
 * ready in the `SportSkill`, so nothing is worked out here but the number format.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Text } from '~/components/ui';
import type { SportSkill } from './sportFacts';

interface Props {
  skill: SportSkill;
  /**
   * Even when set, a skill with 0 awards gets no such line.
   */
  showAwards?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A skill and the street cred that it has earned. */
export const Skill = ({ skill: { name, cred, numAwards, isTop }, showAwards, style }: Props) => (
  <View style={[styles.skill, style]}>
    <View style={[styles.name, isTop && styles.pill]}>
      <Text size={11} weight={700} align="center" numberOfLines={2}>
        {name}
      </Text>
    </View>
    <Text size={11}>{i18n.decimal(cred)} crd</Text>
    {showAwards && numAwards > 0 && (
      <Text type="note" size={11} align="center">
        {i18n.s('common:num_awards', { num: numAwards })}
      </Text>
    )}
  </View>
);

/**
 * Skills in a row may shrink, so a long name wraps within its column.
 */
const styles = StyleSheet.create({
  skill: { flexShrink: 1, alignItems: 'center', gap: scale(1) },
  name: { maxWidth: '100%', paddingVertical: scale(3) },
  pill: { paddingHorizontal: scale(8), borderRadius: scale(12), backgroundColor: Colors.YELLOW },
});
