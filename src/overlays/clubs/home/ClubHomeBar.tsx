/*
 * The bar over the club's home, with Back, share and a last button that depends on membership. It
 * has two looks: see-through over the cover at the top of the page, and white with the club's name
 * once the page is scrolled. The parent tracks scrolling and passes isSticky, so the bar only
 * derives colours and content from it. People in the club get the page's menu, while others get an
 * action sheet built by showMoreSheet.
 */
import { FeedbackAttachmentType, UserRole } from 'contract';
import { LinearGradient } from 'expo-linear-gradient';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BackButton, Colors, IconButton, scale, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app/widgets';
import type { Group } from '~/stores/groups';
import { assumeClubAdmin, mayAssumeAdmin } from '../clubActions';
import type { ClubPaneProps } from '../ClubPage';
import { clubCovers } from '../shared/ClubCoverHero';

interface Props extends ClubPaneProps {
  /** The page is scrolled, and the bar shows the club's name. */
  isSticky: boolean;
  onBack: () => void;
}

const SHADE = ['rgba(0,0,0,0.6)', 'rgba(0,0,0,0)'] as const;

/**
 * Options are decided when the sheet opens, from the group and user as they are then. Reporting is
 * offered to everybody who gets here; the other two entries depend on rights.
 */
function showMoreSheet(group: Group): void {
  const { id, name, slug } = group;
  const { app, navigation } = stores.services;
  // The report refers to the club by its slug, while the settings path below uses the id.
  const attachments = [{ type: FeedbackAttachmentType.Club, referenceId: slug, name }];
  const options: (ActionSheetOption | false)[] = [
    mayAssumeAdmin(group) && {
      text: i18n.s('common:assume_admin'),
      textColor: Colors.BLUE,
      icon: 'ico-admin',
      action: () => void assumeClubAdmin(id),
    },
    {
      text: i18n.s('groups:report_club'),
      textColor: Colors.RED,
      icon: 'ico-flag',
      iconColor: Colors.RED,
      action: () =>
        void navigation.post('/overlays/help/send-feedback/report_objectionable', { attachments }),
    },
    stores.states.user.role === UserRole.Admin && {
      text: i18n.s('settings:settings'),
      icon: 'ico-settings',
      // This entry depends on the role of the user's own account, not on a role in the club.
      action: () => void navigation.post(`/overlays/clubs/${id}/settings`),
    },
  ];
  // Conditions that fail leave false in the list, which has to be removed before the sheet gets
  // it.
  app.ui.showActionSheet({ title: name, options: options.filter((option) => option !== false) });
}

/** The buttons over the top of the club's home. */
export const ClubHomeBar = observer(({ page, group, isSticky, onBack }: Props) => {
  // White icons need a dark ground, so they go together with the shade. A club without covers gets
  // black icons and no shade even at the top of the page, and a sticky bar is black on white
  // whatever the covers.
  const isOverCover = !isSticky && clubCovers(group).length > 0;
  const color = isOverCover ? Colors.WHITE : Colors.BLACK;
  return (
    <View style={[styles.bar, isSticky && styles.sticky]}>
      {isOverCover && <LinearGradient colors={SHADE} style={styles.shade} />}
      <BackButton color={color} onPress={onBack} />
      <View style={styles.title}>
        {isSticky && (
          <Text type="section" numberOfLines={1}>
            {group.name}
          </Text>
        )}
      </View>
      <IconButton icon="ico-share" color={color} label={i18n.s('common:share')} onPress={page.share} />
      {group.isUserInGroup ? (
        <IconButton
          icon="ico-menu"
          color={color}
          label={i18n.s('groups:club_menu')}
          onPress={page.openMenu}
        />
      ) : (
        <IconButton
          icon="ico-more"
          color={color}
          label={i18n.s('common:more')}
          onPress={() => showMoreSheet(group)}
        />
      )}
    </View>
  );
});

/**
 * At the top, box-none lets touches between the buttons reach the cover. The sticky style comes
 * later in the style array, so its 'auto' wins and the white bar catches touches itself. The shade
 * reaches 20 below the bar to fade out softly, and takes no touches.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    left: 0,
    right: 0,
    minHeight: verticalScale(48),
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: scale(6),
    pointerEvents: 'box-none',
  },
  sticky: {
    backgroundColor: Colors.WHITE,
    boxShadow: `0 2px ${scale(6)}px rgba(10, 32, 120, 0.08)`,
    pointerEvents: 'auto',
  },
  shade: { ...StyleSheet.absoluteFill, bottom: -scale(20), pointerEvents: 'none' },
  title: { flex: 1, paddingHorizontal: scale(4), pointerEvents: 'none' },
});
