/*
 * Shows a club's actions in a sheet at the foot of the screen: the tiles and links that
 * clubMenuEntries picks, with the switches between them, and for some users a link to support.
 * Tiles, links and support all run through choose, which closes the menu before it acts. Becoming
 * an admin goes the other way round and closes the menu afterwards.
 */
import { UserPermissions, UserRole } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { openClubSupport } from '~/components/clubs/openClubSupport';
import { AsyncAction } from '~/components/forms';
import { OverlaySheet } from '~/components/pages/OverlaySheet';
import { BaseStyles, Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { ComponentState } from '~/stores/navigation';
import { assumeClubAdmin, mayAssumeAdmin } from '../clubActions';
import { ClubSheet } from '~/components/clubs/ClubSheet';
import { TextLink } from '../shared/TextLink';
import { clubMenuEntries } from './clubMenuEntries';
import { ClubMenuSwitches } from './ClubMenuSwitches';

/** The club's actions menu. */
export default class ClubMenuOverlay extends ClubSheet {
  /**
   * The action starts only after close() has resolved, as ClubMenuEntry promises for its action.
   * If closing throws, the action doesn't run. A promise that the action returns is awaited as
   * well; an action that returns nothing counts as done at once.
   */
  private readonly choose = new AsyncAction(async (action: () => unknown) => {
    await this.close();
    await action();
  });

  /**
   * The menu stays open while the request runs and closes once it has succeeded. If
   * assumeClubAdmin throws, close() isn't reached.
   */
  private readonly assumeAdmin = async () => {
    await assumeClubAdmin(this.groupId);
    await this.close();
  };

  override template() {
    const { group } = this;
    // Without a group not even the sheet is drawn. The check also lets the closures below use
    // group without testing it again.
    if (!group) return null;
    const { permissions, role } = this.stores.states.user;
    // One of the three is enough. The first is about this club, the other two about the user, so
    // somebody with that permission or role gets the link in clubs they don't administer.
    const hasSupport =
      group.isUserAdmin || permissions.includes(UserPermissions.BDSupport) || role === UserRole.Admin;
    // primary has at least one entry, since Share joins it while there is room, so the tiles need
    // no check. secondary can be empty, and its block is then left out along with its top border.
    const { primary, secondary } = clubMenuEntries(group);
    return (
      <OverlaySheet
        at="foot"
        isLeaving={this.componentState === ComponentState.TransitionOut}
        onClose={this.close}
      >
        <ScrollView bounces={false} style={styles.sheet} contentContainerStyle={styles.content}>
          <View style={styles.header}>
            <Text size={13} weight={700} color={Colors.DARKGRAY} role="heading" style={BaseStyles.flex1}>
              {group.name}
            </Text>
            {mayAssumeAdmin(group) && (
              <TextLink label={i18n.s('common:assume_admin')} onPress={this.assumeAdmin} />
            )}
          </View>
          <View style={styles.tiles}>
            {primary.map(({ label, icon, action }) => (
              <Touchable key={label} style={styles.tile} onPress={() => this.choose.run(action)}>
                <SvgIcon name={icon} size={22} color={Colors.BLUE} />
                <Text size={11.5} weight={700} align="center" numberOfLines={3}>
                  {i18n.s(label)}
                </Text>
              </Touchable>
            ))}
          </View>
          <ClubMenuSwitches group={group} />
          {secondary.length > 0 && (
            <View style={styles.links}>
              {secondary.map(({ label, icon, color, action }) => (
                <Touchable key={label} style={styles.link} onPress={() => this.choose.run(action)}>
                  <SvgIcon name={icon} size={18} color={color ?? Colors.DARKGRAY} />
                  <Text size={14} weight={color ? 700 : 600} color={color}>
                    {i18n.s(label)}
                  </Text>
                </Touchable>
              ))}
            </View>
          )}
          {hasSupport && (
            <TextLink
              label={i18n.s('common:get_support')}
              onPress={() => this.choose.run(() => openClubSupport(group.id))}
              style={styles.support}
            />
          )}
        </ScrollView>
      </OverlaySheet>
    );
  }
}

/**
 * A ScrollView grows to fill its parent by default; flexGrow 0 keeps the sheet as tall as its
 * content. The flex of 1 shares the row evenly among the tiles, however many there are.
 */
const styles = StyleSheet.create({
  sheet: {
    flexGrow: 0,
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  content: { paddingTop: scale(12), paddingBottom: safeBottomSpace + scale(4) },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: scale(36), paddingHorizontal: scale(16) },
  tiles: { flexDirection: 'row', gap: scale(8), paddingHorizontal: scale(16), paddingBottom: scale(8) },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: scale(6),
    paddingVertical: scale(12),
    paddingHorizontal: scale(2),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTBLUE,
  },
  links: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: scale(12),
    marginHorizontal: scale(16),
    marginTop: scale(4),
    paddingTop: scale(4),
    borderTopWidth: 1,
    borderTopColor: Colors.LIGHTERGRAY,
  },
  link: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: scale(46) },
  support: { alignSelf: 'center' },
});
