import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Button, Colors, Images, scale, Text } from '~/components/ui';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { ReportSection } from './ReportSection';

const SECTIONS = {
  activities: { key: 'club_activities', picture: Images.pie },
  'most-active': { key: 'most_active', picture: Images.ranking },
  'most-rewarded': { key: 'most_rewarded', picture: Images.ribbon },
  'most-stats': { key: 'most_stats', picture: Images.stat },
};

interface Props {
  group: Group;
  context: keyof typeof SECTIONS;
}

function buttonOf({ group, context }: Props) {
  const { services, states } = stores;
  if (context === 'activities') return false;
  if (context === 'most-active')
    return (
      group.canUserCreateMeet && {
        label: i18n.s('GroupInsightsOverlay:create_club_meet'),
        onPress: () => services.navigation.post(`/overlays/create-meet/group/${group.id}`),
      }
    );
  return {
    label: i18n.s('GroupInsightsOverlay:go_to_activities'),
    onPress: () => states.app.bus.emit(`/clubs/${group.id}`, { key: 'navigate', pane: 'activities' }),
  };
}

/** The empty state of a report section. */
export const GroupInsightsEmptySectionComponent = observer((props: Props) => {
  const { key, picture } = SECTIONS[props.context];
  const button = buttonOf(props);
  return (
    <ReportSection title={i18n.s(`GroupInsightsOverlay:${key}`)}>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text type="body" color={Colors.DARKGRAY}>
            {i18n.s(`GroupInsightsOverlay:${key}_empty`)}
          </Text>
          {button && <Button size="xs" {...button} />}
        </View>
        <Image aria-hidden source={picture()} resizeMode="contain" style={styles.picture} />
      </View>
    </ReportSection>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: scale(16), marginHorizontal: scale(16) },
  texts: { flex: 1, alignItems: 'flex-start', gap: scale(10) },
  picture: { width: scale(100), height: scale(90) },
});
