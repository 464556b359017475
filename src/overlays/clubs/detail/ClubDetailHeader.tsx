/*
 * Draws the top of a club's detail page: a row with Back, picture, name and one action button,
 * then the tabs, then on some panes a compact strip of next activities. The selected pane comes in
 * as a prop and a tab press goes out through onSelectPane, so the component holds no selection of
 * its own. The tabs are built by paneTabs during render, and since the component is an observer, a
 * change in the observable club data read there redraws tabs and badges. People in the club get
 * the menu button, others get share.
 */
import { observer } from 'mobx-react-lite';
import { Platform, Pressable, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { isIphoneX } from '~/common/scaling';
import {
  BackButton,
  Colors,
  IconButton,
  scale,
  SvgIcon,
  Tappable,
  Text,
  TopSpace,
  Touchable,
  verticalScale,
} from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import { NavigationPushTypes } from '~/stores/navigation';
import type { ClubPaneProps } from '../ClubPage';
import { ClubDetailHeaderNextActivities } from '../next/ClubDetailHeaderNextActivities';
import { ClubHomeAvatar } from '../shared/ClubHomeAvatar';
import { ClubName } from '../shared/ClubName';
import { RedDot } from '../shared/RedDot';
import { ClubDetailPanes, paneTabs } from './panes';

interface Props extends ClubPaneProps {
  /**
   * A plain string, so it may name a pane without a tab. With 'reports', for example, nothing in
   * paneTabs matches and no tab is highlighted.
   */
  selectedPane: string;
  onSelectPane: (pane: ClubDetailPanes) => void;
  onBack: () => void;
}

/**
 * Typed as strings because includes is called with selectedPane, which is a plain string; a list
 * of the narrower pane type would not accept it.
 */
const WITHOUT_STRIP: readonly string[] = [
  ClubDetailPanes.ACTIVITIES,
  ClubDetailPanes.DISCUSSION,
  ClubDetailPanes.LIBRARY,
];

/**
 * The strip needs both a fitting pane and a fitting device: 'users' on Android shows it, 'library'
 * hides it on every platform, and 'users' on iOS depends on isIphoneX().
 */
export const ClubDetailHeader = observer(({ page, group, selectedPane, onSelectPane, onBack }: Props) => {
  // An iPhone without a notch is too short for the strip.
  const hasStrip = !WITHOUT_STRIP.includes(selectedPane) && (Platform.OS !== 'ios' || isIphoneX());
  // Shared by the picture and the name, so both lead to the same place, with a replacing
  // navigation instead of a push.
  const openHome = () => page.open('', NavigationPushTypes.REPLACE);
  return (
    <View>
      <PageAnnouncement title={group.name} />
      <TopSpace extraSpace={4} />
      <View style={styles.row}>
        <BackButton onPress={onBack} />
        {/* For staff the picture is a button of its own, which may not nest in the name's. */}
        <Pressable accessible={false} tabIndex={-1} onPress={openHome}>
          <ClubHomeAvatar group={group} size={36} context="detail" />
        </Pressable>
        <Touchable onPress={openHome} style={styles.name}>
          <ClubName group={group} size={16} />
        </Touchable>
        {group.isUserInGroup ? (
          <IconButton icon="ico-menu" label={i18n.s('groups:club_menu')} onPress={page.openMenu} />
        ) : (
          <IconButton icon="ico-share" label={i18n.s('common:share')} onPress={page.share} />
        )}
      </View>
      <View role="tablist" style={styles.tabs}>
        {paneTabs(group).map(({ pane, icon, label, badge }) => {
          // Selection swaps what a tab shows: the selected one has its text and no dot, the others
          // have just the icon and perhaps a dot. The aria-label therefore carries the name for
          // icon-only tabs and adds the badge after a comma under the same condition as the dot.
          const isSelected = pane === selectedPane;
          return (
            <Tappable
              key={pane}
              role="tab"
              aria-selected={isSelected}
              aria-label={badge && !isSelected ? `${label}, ${badge}` : label}
              onPress={() => onSelectPane(pane)}
              style={[styles.tab, isSelected && styles.selected]}
            >
              <View>
                <SvgIcon name={icon} size={20} color={isSelected ? Colors.BLUE : Colors.BLACKGRAY} />
                {badge && !isSelected && <RedDot label={badge} style={styles.dot} />}
              </View>
              {isSelected && (
                <Text size={13} weight={700} color={Colors.BLUE}>
                  {label}
                </Text>
              )}
            </Tappable>
          );
        })}
      </View>
      {hasStrip && <ClubDetailHeaderNextActivities page={page} group={group} isCompact />}
    </View>
  );
});

/**
 * Each tab has a transparent bottom border of the full width, and selecting it changes just the
 * colour. Adding the border on selection instead would make the content jump.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(44),
    paddingHorizontal: scale(6),
  },
  name: { flex: 1, minHeight: 44, justifyContent: 'center', paddingLeft: scale(8) },
  tabs: {
    flexDirection: 'row',
    paddingHorizontal: scale(8),
    borderBottomWidth: 1,
    borderBottomColor: Colors.LIGHTERGRAY,
  },
  tab: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(6),
    minHeight: scale(46),
    borderBottomWidth: scale(3),
    borderBottomColor: Colors.TRANSPARENT,
  },
  selected: { borderBottomColor: Colors.BLUE },
  dot: { top: -scale(2), right: -scale(4) },
});
