/*
 * Shows a menu whose entries each combine a translation key, an icon and a path. The community's
 * lists appear as a row of tiles, with the create actions and then help and settings as rows
 * beneath. Every entry, like the header's change action, goes through `open`, which closes the
 * modal and then posts the path.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { createCompetitionUri, createMeetUri } from '~/components/create/createUris';
import { Colors, type IconName, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { BottomModalOverlay } from './BottomModalOverlay';

/**
 * The translation key also serves as the React key, so it must be unique within its list.
 */
type Entry = [i18nKey: string, icon: IconName, uri: string];

const LISTS: Entry[] = [
  ['common:clubs', 'ico-people', '/overlays/discover/clubs'],
  ['common:activities', 'ico-schedule', '/overlays/discover/meets'],
  ['common:players', 'ico-ball-boy', '/overlays/discover/players'],
  ['common:coaches', 'ico-whistle', '/overlays/discover/coaches'],
];

const MORE: Entry[] = [
  ['common:help', 'ico-question-mark-circle', '/overlays/help'],
  ['settings:settings', 'ico-settings', '/overlays/settings'],
];

/** Shortcuts to the active community's lists and to the main actions. */
export default class HomeMenuOverlay extends BottomModalOverlay {
  protected override showCancel = true;

  /** Closes first: a modal covers every page, including the next one. */
  private async open(uri: string): Promise<void> {
    // `onClose` settles only after the leave transition and the overlay's own close, so the post
    // cannot overlap the modal. The create menu works the other way and posts while it is still
    // closing.
    await this.onClose();
    await this.stores.services.navigation.post(uri);
  }

  protected get header() {
    return {
      title: this.stores.states.filters.shortCommunityName,
      action: {
        label: i18n.s('common:change'),
        // Switching the community is a page like the others, so the menu closes first here too.
        onPress: () => this.open('/overlays/active-community/switch'),
      },
    };
  }

  /**
   * As an arrow function it keeps `this`, which lets `map` take it directly and still reach
   * `open`.
   */
  private readonly renderRow = ([i18nKey, icon, uri]: Entry) => (
    <Touchable key={i18nKey} onPress={() => this.open(uri)} style={styles.row}>
      <SvgIcon name={icon} size={18} color={Colors.BLUE} />
      <Text size={15}>{i18n.s(i18nKey)}</Text>
    </Touchable>
  );

  protected renderContent() {
    // Built on each render, unlike the constant lists above, because two of the paths come from
    // function calls. At module level they would be computed just once, on load. The club entry
    // has a fixed path to the tutorial.
    const create: Entry[] = [
      ['common:create_group', 'ico-people', '/overlays/help/tutorials/manage-club'],
      ['common:create_competition', 'ico-trophy', createCompetitionUri()],
      ['common:create_meet', 'ico-calendar', createMeetUri()],
    ];
    return (
      <>
        <View style={styles.lists}>
          {LISTS.map(([i18nKey, icon, uri]) => (
            <Touchable key={i18nKey} onPress={() => this.open(uri)} style={styles.list}>
              <View style={styles.tile}>
                <SvgIcon name={icon} size={22} color={Colors.BLUE} />
              </View>
              <Text size={12} weight={700} align="center">
                {i18n.s(i18nKey)}
              </Text>
            </Touchable>
          ))}
        </View>
        <View style={styles.group}>{create.map(this.renderRow)}</View>
        <View style={styles.group}>{MORE.map(this.renderRow)}</View>
      </>
    );
  }
}

/**
 * `flex: 1` gives the tiles equal shares of the row, and the top border of `group` separates each
 * block of rows from what is above it.
 */
const styles = StyleSheet.create({
  lists: { flexDirection: 'row', paddingHorizontal: scale(8), paddingBottom: scale(14) },
  list: { flex: 1, alignItems: 'center', gap: scale(6) },
  tile: {
    width: scale(52),
    height: scale(52),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
  group: { marginHorizontal: scale(16), borderTopWidth: 1, borderTopColor: Colors.LIGHTERGRAY },
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), minHeight: scale(48) },
});
