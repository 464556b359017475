/*
 * Loads the channels the user can write in, shows them grouped by type, and hands the chosen one
 * to the content editor. The init method starts the loader, and LoaderPane passes the channels it
 * holds to sectionsOf, whose sections feed the list. A tap on a row goes through choose, which
 * closes the sheet before it navigates. The loader can also draw on channels already in the
 * content state, narrowed to those that accept a post from this user.
 */
import { ContentChannelType } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { Loader } from '~/common/loading';
import { CommonContentEmptyView } from '~/components/content';
import { ChannelBadge } from '~/components/content/ContentChannelAvatar';
import { LoaderPane } from '~/components/loading';
import { scale, Text } from '~/components/ui';
import { BaseBottomSheet, BottomSheetSectionList, BottomSheetUI } from '~/components/ui/sheets';
import { type ContentChannel, ContentChannelTypeNameKey } from '~/stores/content';
import { SelectRow } from './SelectRow';

const { Competition, Creator, Group, Sport, SportRegion, Zumaro } = ContentChannelType;
/**
 * The order here is the order of the sections on screen. A channel whose type is not listed gets
 * no row, because sectionsOf walks this list and not the channels.
 */
const SECTIONS = [Group, Competition, Sport, SportRegion, Creator, Zumaro];
const SNAP_POINTS = ['82%'];

/**
 * Three Group channels and one Sport channel give two sections, with 3 and 1 rows, and the other
 * four types are dropped. With no channels the result is an empty array, which lets the list show
 * its empty view. The sort works on the new array that filter returns, so the loader's own array
 * keeps its order.
 */
const sectionsOf = (channels: readonly ContentChannel[]) =>
  SECTIONS.map((type) => ({
    title: i18n.s(ContentChannelTypeNameKey[type]),
    data: channels.filter((channel) => channel.type === type).sort((a, b) => compareNames(a.title, b.title)),
  })).filter(({ data }) => data.length);

/** Chooses the channel for a new post, and then opens the editor. */
export default class SelectContentChannelOverlay extends BaseBottomSheet {
  /** Reloaded, because the user may have joined a club since the app started. */
  private readonly channels = new Loader({
    load: () => this.stores.services.content.loadChannels({ userId: this.stores.states.user.userId! }),
    // Without a participant the channel was only seen in passing, and the server would refuse the post.
    cached: () =>
      this.stores.states.content.channels.filter(
        (channel) => channel.userParticipant && channel.isAbleToPostContent,
      ),
  });

  override async init(): Promise<void> {
    await this.channels.load();
  }

  private async choose(channel: ContentChannel): Promise<void> {
    // Closing is awaited, so the editor is requested only once the sheet has finished closing.
    await this.close();
    await this.stores.services.navigation.post('/overlays/content-editor', { channel });
  }

  private readonly renderChannel = ({ item }: { item: ContentChannel }) => {
    // The result is false for other kinds of channel and for a null sportId, so the detail line
    // tests for truthiness. Comparing with null still lets an id of 0 be looked up.
    const sport =
      item.isCompetitionOrGroup && item.sportId !== null && this.storage.sports.getSportById(item.sportId);
    return (
      <SelectRow
        picture={<ChannelBadge channel={item} size={48} />}
        name={item.title}
        detail={sport ? i18n.s(`sports:${sport.key}`) : undefined}
        onSelect={() => this.choose(item)}
      />
    );
  };

  override template() {
    return (
      <BottomSheetUI bare snapPoints={SNAP_POINTS} onClose={this.close}>
        <Text type="section" align="center" role="heading" style={styles.title}>
          {i18n.s('content:write_post')}
        </Text>
        <LoaderPane loader={this.channels}>
          {(channels) => (
            <BottomSheetSectionList
              sections={sectionsOf(channels)}
              keyExtractor={({ channelId }: ContentChannel) => channelId!}
              renderItem={this.renderChannel}
              renderSectionHeader={({ section }: { section: { title: string } }) => (
                <Text type="groupLabel" style={styles.section}>
                  {section.title}
                </Text>
              )}
              stickySectionHeadersEnabled={false}
              initialNumToRender={20}
              ListEmptyComponent={<CommonContentEmptyView text={i18n.s('content:no_channels')} />}
              contentContainerStyle={styles.list}
            />
          )}
        </LoaderPane>
      </BottomSheetUI>
    );
  }
}

const styles = StyleSheet.create({
  title: { paddingTop: scale(22), paddingBottom: scale(6) },
  section: { paddingTop: scale(16), paddingBottom: scale(2), paddingHorizontal: scale(16) },
  list: { paddingBottom: scale(32) },
});
