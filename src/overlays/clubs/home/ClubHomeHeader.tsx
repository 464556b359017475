/*
 * Renders the top of a club's home page from an observed group: cover, chat button, avatar, name,
 * a line of facts and a row of shortcuts. Everything here is derived from the group and the
 * stores, and nothing is kept locally. Presses go through page.open, so this code only chooses
 * paths and leaves the navigation to the page object.
 */
import { GroupVisibility, UserRole } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { levelName, sportName } from '~/components/sports/sportNames';
import { Badge, BaseStyles, Colors, scale, SvgIcon, Text, Touchable, verticalScale } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { findClubChat } from '../clubActions';
import type { ClubPaneProps } from '../ClubPage';
import { ClubDetailPanes, paneTabs } from '../detail/panes';
import { ClubCoverHero, CoverButton } from '../shared/ClubCoverHero';
import { ClubHomeAvatar } from '../shared/ClubHomeAvatar';
import { ClubName } from '../shared/ClubName';
import { RedDot } from '../shared/RedDot';

/**
 * Falsy entries are filtered out before the join, so a missing part leaves no stray bullet. The
 * level needs both a sport and a level, because level names are looked up per sport; otherwise the
 * text for all levels stands in. A public club without a sport, seen by an app admin, gives three
 * parts: public, all levels and its ID.
 */
function factsOf({ id, visibility, sport, sportLevel }: Group): string {
  return [
    i18n.s(visibility === GroupVisibility.Private ? 'common:private' : 'common:public'),
    sport && sportName(sport),
    sport && sportLevel ? levelName(sport, sportLevel) : i18n.s('sports:all_levels'),
    stores.states.user.role === UserRole.Admin && `ID: ${id}`,
  ]
    .filter(Boolean)
    .join(' • ');
}

/**
 * Chat is left out because the cover carries its own button for it, and an external club gets no
 * discussion link. The ternary on count matters: with && a count of 0 would be rendered as a bare
 * number outside a Text, which React Native rejects.
 */
const ClubHomeCTAs = observer(({ page, group }: ClubPaneProps) => (
  <View style={styles.links}>
    {paneTabs(group)
      .filter(
        ({ pane }) =>
          pane !== ClubDetailPanes.CHAT && !(pane === ClubDetailPanes.DISCUSSION && group.isExternal),
      )
      .map(({ pane, icon, label, count }) => (
        <Touchable key={pane} style={styles.link} onPress={() => page.open(`/detail/${pane}`)}>
          <SvgIcon name={icon} size={22} color={Colors.BLACKGRAY} />
          <Text size={11} color={Colors.BLACKGRAY} align="center" keepsSize>
            {label}
          </Text>
          {count ? <Badge count={count} style={styles.badge} /> : null}
        </Touchable>
      ))}
  </View>
));

/**
 * The unread flag is read during this render, so the dot follows the store. When no chat is found
 * for the club, the button still shows, without a dot.
 */
export const ClubHomeHeader = observer(({ page, group }: ClubPaneProps) => (
  <View style={BaseStyles.bgWhite}>
    <PageAnnouncement title={group.name} />
    <ClubCoverHero group={group} emptyHeight={verticalScale(100)}>
      {group.enableChat && group.isUserInGroup && (
        <CoverButton icon="ico-chat" label={i18n.s('common:chat')} onPress={() => page.open('/detail/chat')}>
          {findClubChat(group.id)?.hasUnread && <RedDot label={i18n.s('common:unread')} />}
        </CoverButton>
      )}
    </ClubCoverHero>
    <View style={styles.info}>
      <ClubHomeAvatar group={group} style={styles.avatar} />
      <Touchable style={styles.words} onPress={() => page.open('/about')}>
        <ClubName group={group} size={18} />
        <Text type="note">{factsOf(group)}</Text>
      </Touchable>
    </View>
    <ClubHomeCTAs page={page} group={group} />
  </View>
));

/**
 * The avatar's negative top margin pulls it up over the cover, and its shadow draws a white ring
 * around it. A link is 80 wide with its icon centred at 40, so a badge starting at 44 sits over
 * the icon's right half.
 */
const styles = StyleSheet.create({
  info: { flexDirection: 'row', gap: scale(14), paddingHorizontal: scale(16) },
  avatar: { marginTop: -verticalScale(28), boxShadow: `0 0 0 ${scale(3)}px ${Colors.WHITE}` },
  words: { flex: 1, paddingTop: scale(10) },
  links: { flexDirection: 'row', justifyContent: 'center', paddingTop: scale(16), paddingBottom: scale(12) },
  link: { width: scale(80), minHeight: 44, alignItems: 'center', gap: scale(3) },
  badge: { position: 'absolute', top: -scale(6), left: scale(44) },
});
