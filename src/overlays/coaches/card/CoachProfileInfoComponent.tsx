/*
 * Lists the sport and communities of a coach as labels, followed by the texts that are filled in.
 * The parent decides through scrollEnabled whether the list scrolls or stays still, so that drags
 * on it can move something else.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { Storage } from '~/common/storage';
import { CoachInfo } from '~/components/players/CoachInfo';
import { sportName } from '~/components/sports/sportNames';
import { Colors, type IconName, scale, SPORT_ICON_MAP, SvgIcon, Text } from '~/components/ui';
import type { Coach } from '~/stores/coaches';

const Label = ({ icon, text }: { icon?: IconName; text: string }) => (
  <View style={styles.label}>
    <SvgIcon name={icon} size={18} color={Colors.BLUE} />
    <Text size={14} style={styles.text}>
      {text}
    </Text>
  </View>
);

/**
 * While scrolling is off, a tabIndex of -1 also takes the list out of the keyboard's tab order.
 */
export const CoachProfileInfoComponent = observer(
  ({ coach, scrollEnabled }: { coach: Coach; scrollEnabled: boolean }) => {
    const { sport, communityIds, experience, rate, notes } = coach;
    // Ids that the storage does not know are dropped: of three ids with one unknown, two labels
    // remain.
    const communities = communityIds.flatMap((id) => Storage.communities.getById(id) ?? []);
    // The keys are translation keys and serve as React keys too. Their order here is the order on
    // screen, and empty texts are skipped below.
    const texts = { 'common:experience': experience, 'common:rates': rate, 'common:notes': notes };
    return (
      <ScrollView
        scrollEnabled={scrollEnabled}
        tabIndex={scrollEnabled ? 0 : -1}
        contentContainerStyle={styles.content}
      >
        <View style={styles.labels}>
          {sport && <Label icon={SPORT_ICON_MAP[sport.key]} text={sportName(sport)} />}
          {communities.map(({ id, name }) => (
            <Label key={id} icon="ico-home" text={name} />
          ))}
        </View>
        {Object.entries(texts).map(([title, text]) =>
          text ? <CoachInfo key={title} title={i18n.s(title)} text={text} /> : null,
        )}
      </ScrollView>
    );
  },
);

/**
 * A long label is limited to the row's width and its text shrinks to fit beside the icon.
 */
const styles = StyleSheet.create({
  content: { gap: scale(16), padding: scale(16), paddingBottom: safeBottomSpace + scale(24) },
  labels: { flexDirection: 'row', flexWrap: 'wrap', columnGap: scale(16), rowGap: scale(8) },
  label: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: scale(6) },
  text: { flexShrink: 1 },
});
