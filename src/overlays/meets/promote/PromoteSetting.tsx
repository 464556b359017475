/*
 * Draws one group of pills for the skill, gender or age of the players to notify. The component
 * holds no selection itself: it reads options and chosen values from the `Promotion`, and each
 * press goes back there, which redraws the pills and starts a new estimate.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { ChoicePill, Text, Touchable } from '~/components/ui';
import type { Promotion, Setting } from './Promotion';

/**
 * Holds text keys and not texts, so the translation is looked up at render time. The keys of the
 * object must cover every `Setting`.
 */
const TITLES = {
  skill: 'PromoteMeetOverlay:choose_skill',
  gender: 'PromoteMeetOverlay:choose_gender',
  age: 'PromoteMeetOverlay:choose_age_group',
};
const fadeIn = new TransitionConfig(TransitionTypes.FADE_IN, 200);

/** One audience filter: all values, or a selection. */
export const PromoteSetting = observer(
  ({ promotion, setting }: { promotion: Promotion; setting: Setting }) => {
    const options = promotion.optionsOf(setting);
    // Comparing lengths is enough to hide "select all". With three levels chosen for a community,
    // a switch to the club adds "unspecified" as a fourth option, 3 differs from 4, and the link
    // returns.
    const chosen = promotion.chosen[setting];
    // An empty group turns red only after a first submit, so a fresh form shows no errors.
    const isMissing = promotion.isChecked && !chosen.length;
    return (
      <Transition enter={fadeIn} style={styles.block}>
        <View style={styles.head}>
          <Text type="groupLabel" color={isMissing ? Colors.RED : Colors.DARKGRAY}>
            {i18n.s(TITLES[setting])} *
          </Text>
          {chosen.length !== options.length && (
            <Touchable onPress={() => promotion.selectAll(setting)}>
              <Text size={13} weight={700} color={Colors.BLUE}>
                {i18n.s('common:select_all')}
              </Text>
            </Touchable>
          )}
        </View>
        <View style={styles.options}>
          {options.map(({ label, value }) => (
            <ChoicePill
              key={value}
              isOneOfMany
              label={label}
              isChosen={chosen.includes(value)}
              onPress={() => promotion.toggle(setting, value)}
            />
          ))}
        </View>
      </Transition>
    );
  },
);

/**
 * The minimum height of `head` keeps the row from collapsing when "select all" disappears.
 */
const styles = StyleSheet.create({
  block: { gap: verticalScale(8), marginTop: verticalScale(16), paddingHorizontal: scale(16) },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: scale(22) },
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8) },
});
