import { MAX_LENGTH } from 'contract';
import { computed, observableRef } from 'mobx';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import type { Place } from '~/common/device/Geolocation';
import i18n from '~/common/i18n';
import { type PlaceChoice, TO_BE_DETERMINED } from '~/components/activityForm';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import {
  BackButton,
  BaseStyles,
  Colors,
  FailedLine,
  scale,
  SearchField,
  Text,
  TopSpace,
} from '~/components/ui';
import { hasMap } from '~/platform/map/hasMap';
import type { Coordinate } from '~/platform/map/MapProps';
import { IconRow } from '../IconRow';
import { MapPane } from './MapPane';
import { MapPin } from './MapPin';
import { PlaceSearch, recentPlaces } from './PlaceSearch';

interface RouteData {
  communityId: string;
  locationLatitude?: string;
  locationLongitude?: string;
}

/** Chooses a place by search, from recent meets or on a map, and passes a `PlaceChoice` to the route's callback. */
export default class FindLocationOverlay extends BaseOverlay<RouteData> {
  private readonly community: Coordinate = this.storage.communities.getById(
    Number(this.route.data.communityId),
  ) ??
    this.stores.states.user.communities[0] ?? { latitude: 0, longitude: 0 };
  private readonly search = new PlaceSearch(this.community);
  /** Set in map mode. */
  @observableRef private accessor pin: MapPin | null = null;
  private isFinished = false;

  @computed private get recent(): Place[] {
    return recentPlaces(this.stores.states.meets.userMeets, Number(this.route.data.communityId));
  }

  override async init(): Promise<void> {
    if (!this.route.data.locationLatitude) await this.stores.services.app.ui.toggleGeolocation(true, false);
  }

  override async destroy(): Promise<void> {
    this.isFinished = true;
    this.search.dispose();
    this.pin?.dispose();
  }

  private get mapStart(): Coordinate {
    const { locationLatitude, locationLongitude } = this.route.data;
    if (locationLatitude) return { latitude: Number(locationLatitude), longitude: Number(locationLongitude) };
    const { latitude, longitude } = this.stores.states.app.ui.coords;
    if (latitude !== null && longitude !== null) return { latitude, longitude };
    return { latitude: this.community.latitude, longitude: this.community.longitude };
  }

  private readonly openMap = (): void => {
    this.pin = new MapPin(this.mapStart);
    void this.pin.lookUp();
  };

  private readonly choosePlace = new AsyncAction(async (row: Place) => {
    const recent = this.recent.find(
      (place) => place === row || (row.place_id && place.place_id === row.place_id),
    );
    const place = recent ?? (await this.search.details(row));
    if (place) await this.finish(place);
    else this.stores.services.app.ui.indicateError();
  });

  private readonly chooseOnMap = new AsyncAction(async () => {
    const { pin } = this;
    const place = await pin?.lookUp();
    if (place) await this.finish(place);
    else if (pin && !this.isFinished) this.nameSpot(pin);
  });

  private nameSpot(pin: MapPin): void {
    this.stores.services.app.ui.ask({
      title: i18n.s('UpsertMeetOverlay:name_place'),
      body: i18n.s('UpsertMeetOverlay:name_place.note'),
      maxLength: MAX_LENGTH.place,
      yes: i18n.s('common:choose'),
      onAnswer: (name) => name && this.finish(pin.named(name)),
    });
  }

  /** A response that arrives after the user has left must not change the form. */
  private async finish(choice: PlaceChoice): Promise<void> {
    if (this.isFinished) return;
    this.isFinished = true;
    this.route.callback?.(choice);
    await this.close();
  }

  override template() {
    const { pin, search } = this;
    if (pin) return <MapPane pin={pin} choose={this.chooseOnMap} onBack={this.close} />;
    return (
      <View style={styles.page}>
        <TopSpace />
        <View style={styles.header}>
          <BackButton onPress={this.close} />
          <View style={BaseStyles.flex1}>
            <SearchField
              value={search.keyword}
              onChange={search.onSearch}
              placeholder={i18n.s('UpsertMeetOverlay:search_place')}
            />
          </View>
        </View>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode={Platform.OS === 'ios' ? 'interactive' : 'on-drag'}
        >
          {search.hasFailed && (
            <FailedLine text={i18n.s('UpsertMeetOverlay:search_failed')} onRetry={search.search} />
          )}
          {search.isEmpty && (
            <Text type="body" color={Colors.DARKGRAY} style={styles.empty}>
              {i18n.s(`UpsertMeetOverlay:no_places${hasMap ? '.map' : ''}`)}
            </Text>
          )}
          {(search.keyword ? search.results : this.recent).map((place) => (
            <IconRow
              key={place.place_id + place.formatted_address}
              icon="ico-map-pin-fill"
              title={place.name}
              note={place.formatted_address}
              onPress={() => this.choosePlace.run(place)}
            />
          ))}
          {hasMap && (
            <IconRow icon="ico-pin" title={i18n.s('common:select_map_location')} onPress={this.openMap} />
          )}
          <IconRow
            icon="ico-timer"
            title={i18n.s('common:to_be_determined')}
            onPress={() => this.finish(TO_BE_DETERMINED)}
          />
        </ScrollView>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  empty: { paddingHorizontal: scale(16), paddingVertical: scale(12) },
  page: { flex: 1, backgroundColor: Colors.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: scale(8),
    paddingLeft: scale(4),
    paddingRight: scale(16),
  },
});
