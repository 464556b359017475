/*
 * Shows the tutorial's footer with a button that begins the creation of a club. Users who may
 * manage external clubs first pick a type from an action sheet, and the others start directly with
 * a standard club. Both ways end in startSetup.
 */
import { GroupType } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseStyles, Button, Footer, scale, Text } from '~/components/ui';
import stores from '~/stores';
import { NavigationPushTypes } from '~/stores/navigation';

/**
 * The reset comes first, so the setup opens with a new draft of the chosen type and not with
 * leftovers of an earlier attempt. The setup then takes the tutorial's place.
 */
function startSetup(type: GroupType): void {
  const { groups, navigation } = stores.services;
  groups.resetNewGroup(type);
  void navigation.post(
    '/overlays/community-center/select/create-group',
    null,
    undefined,
    NavigationPushTypes.REPLACE,
  );
}

/**
 * The key also selects the texts: 'standard_club' reads the translations 'standard_club' and
 * 'standard_club.description'.
 */
const typeOption = (key: string, type: GroupType) => ({
  key,
  text: i18n.s(`TutorialManageClubOverlay:${key}`),
  description: i18n.s(`TutorialManageClubOverlay:${key}.description`),
  // Wrapped in a function so that nothing is reset until the user picks this option.
  action: () => startSetup(type),
});

function createClub(): void {
  if (!stores.states.user.canManageExternalClub) return startSetup(GroupType.Standard);
  stores.services.app.ui.showActionSheet({
    title: i18n.s('TutorialManageClubOverlay:club_type_options_title'),
    options: [
      typeOption('standard_club', GroupType.Standard),
      typeOption('external_club', GroupType.External),
    ],
  });
}

export const TutorialManageClubFooterComponent = ({ backgroundColor }: { backgroundColor: string }) => (
  <Footer style={[styles.footer, { backgroundColor }]}>
    <View style={BaseStyles.flex1}>
      <Text size={14} weight={800}>
        {i18n.s('TutorialManageClubOverlay:free_100')}
      </Text>
      <Text size={12} weight={700}>
        {i18n.s('TutorialManageClubOverlay:for_love_game')}
      </Text>
    </View>
    <Button size="sm" label={i18n.s('common:create_group')} onPress={createClub} />
  </Footer>
);

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', gap: scale(12), boxShadow: 'none' },
});
