/*
 * Requests the clubs of one community and draws them as rows that lead to each club's page. Two
 * observable fields decide what shows: the clubs if there is a list, else the failure line if
 * hasFailed is set, else a skeleton. The method load sets both fields and is also the retry
 * handler, so a retry goes through the same states as the first attempt.
 */
import { observable, observableRef, runInAction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Card, FailedLine, RowSkeleton, Skeleton, SvgIcon, Text } from '~/components/ui';
import { Group } from '~/stores/groups';
import { ClubRow } from '~/components/clubs/ClubRow';

interface Props {
  communityId: number;
}

/**
 * Sent as the limit of the request; the rows are not cut again when they are drawn.
 */
const SHOWN = 10;

/** The most recently active clubs. */
export class CommunityDetailActiveClubs extends BaseComponent<Props> {
  /** Null while they load. */
  @observableRef accessor clubs: readonly Group[] | null = null;
  /**
   * Matters only while clubs is null, since template looks at clubs first.
   */
  @observable accessor hasFailed = false;

  override async init() {
    await this.load();
  }

  /**
   * Clearing the flag before the request brings the skeleton back during a retry. As an arrow
   * function it keeps its this when FailedLine calls it.
   */
  private readonly load = async () => {
    this.hasFailed = false;
    const { services } = this.stores;
    const communityIds = [this.props.communityId];
    const { models } = await services.groups.loadCommunityGroups({ communityIds, limit: SHOWN });
    // Code after an await no longer belongs to an action, so this groups the two changes and
    // observers see them together. An answer without models leaves clubs as it was.
    runInAction(() => {
      this.hasFailed = !models;
      if (models) this.clubs = models;
    });
  };

  override template() {
    // An empty list hides the whole section, heading included. Null has to pass this check, as it
    // stands for loading or failure.
    if (this.clubs && !this.clubs.length) return null;
    return (
      <View style={styles.section}>
        <Text type="section" role="heading">
          {i18n.s('community:active_clubs')}
        </Text>
        <Card style={styles.card}>
          {this.clubs ? (
            this.clubs.map((club) => (
              <ClubRow
                key={club.id}
                club={club}
                onPress={() => this.stores.services.navigation.post(`/overlays/clubs/${club.id}`)}
              >
                <SvgIcon name="ico-arrow-right" size={16} color={Colors.DARKGRAY} />
              </ClubRow>
            ))
          ) : this.hasFailed ? (
            <FailedLine text={i18n.s('kit:failed.text')} onRetry={this.load} />
          ) : (
            <Skeleton>
              <RowSkeleton />
              <RowSkeleton width={190} />
            </Skeleton>
          )}
        </Card>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  section: { gap: verticalScale(8), paddingVertical: verticalScale(14), paddingHorizontal: scale(12) },
  card: {
    paddingHorizontal: scale(14),
  },
});
