import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { formatPast, getMoment } from '~/common/time';
import { BaseOverlay } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import {
  Colors,
  EmptyState,
  FlashList,
  Images,
  OverlayHeader,
  scale,
  SvgIcon,
  Text,
  Touchable,
} from '~/components/ui';
import type { MissedMeet } from '~/stores/players';

/** The meets at which a player was marked as a no-show. */
export default class PlayerNoShowHistory extends BaseOverlay<{ userId: string }> {
  private readonly userId = Number(this.route.data.userId);
  private readonly history = new Loader<readonly MissedMeet[]>({
    load: () => this.stores.services.players.getPlayerNoShowHistory(this.userId),
  });

  override async init() {
    await this.history.load();
  }

  private readonly renderMeet = ({
    item: { meetId, name, startDatetime, communityId },
  }: {
    item: MissedMeet;
  }) => {
    const zone = this.storage.communities.getById(communityId)?.timezone;
    const open = () => this.stores.services.navigation.post(`/overlays/meet-detail/${meetId}`);
    return (
      <Touchable onPress={open} style={styles.row}>
        <Text size={13} weight={700} color={Colors.RED} style={styles.date}>
          {formatPast(getMoment(startDatetime * 1000, zone), 'short_date_format')}
        </Text>
        <Text size={13} weight={700} color={Colors.RED} numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <SvgIcon name="ico-arrow-right" size={14} color={Colors.RED} />
      </Touchable>
    );
  };

  override template() {
    return (
      <View style={styles.page}>
        <OverlayHeader
          showBackButton
          onBack={this.close}
          title={i18n.s('activity:no_show.history')}
          subtitle={this.stores.states.players.getByUserId(this.userId)?.name}
          subtitleStyle={styles.subtitle}
        />
        <LoaderPane loader={this.history}>
          {(meets) => (
            <FlashList
              data={meets}
              renderItem={this.renderMeet}
              keyExtractor={({ meetId }) => String(meetId)}
              contentContainerStyle={styles.list}
              ListEmptyComponent={
                <EmptyState picture={Images.personRun()} title={i18n.s('activity:no_show.history.empty')} />
              }
            />
          )}
        </LoaderPane>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  subtitle: { color: Colors.RED },
  list: { padding: scale(16) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    minHeight: scale(52),
    marginBottom: scale(10),
    paddingHorizontal: scale(12),
    borderWidth: 1,
    borderRadius: scale(12),
    borderColor: Colors.LIGHTGRAY,
  },
  date: { minWidth: scale(82) },
  name: { flex: 1 },
});
