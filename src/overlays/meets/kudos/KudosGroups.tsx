import type { Sport } from 'contract';
import { observer } from 'mobx-react-lite';
import { SectionList, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { chunk } from '~/common/utilities';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { Kudo } from '~/stores/kudos';
import { dimensionName } from '~/components/kudos/dimensionName';
import { giversCaption, groupKudos } from '~/components/kudos/groupKudos';
import { KudoTile } from '~/components/kudos/KudoTile';
import { TileRow } from '~/components/kudos/TileRow';

interface Props {
  /** A meet or a competition. */
  activity: { kudos: readonly Kudo[]; sport: Sport | undefined };
  isRefreshing: boolean;
  onRefresh: () => void;
}

const COLUMNS = 4;

/** The recipients of an activity's kudos, by dimension. */
export const KudosGroups = observer(({ activity, isRefreshing, onRefresh }: Props) => {
  const { userId } = stores.states.user;
  return (
    <SectionList
      sections={groupKudos(activity.kudos, userId).map(({ dimension, recipients }) => ({
        key: dimension.key,
        title: dimensionName(activity.sport, dimension),
        data: chunk(recipients, COLUMNS),
      }))}
      keyExtractor={([first]) => String(first!.userId)}
      renderSectionHeader={({ section }) => (
        <Text type="section" role="heading" style={styles.title}>
          {section.title}
        </Text>
      )}
      renderItem={({ item: row }) => (
        <TileRow columns={COLUMNS}>
          {row.map((recipient) => (
            <KudoTile
              key={recipient.userId}
              userId={recipient.userId}
              caption={giversCaption(recipient, userId, i18n.s('common:you_'))}
              isRinged={userId !== null && recipient.givers.includes(userId)}
            />
          ))}
        </TileRow>
      )}
      stickySectionHeadersEnabled={false}
      refreshing={isRefreshing}
      onRefresh={onRefresh}
      contentContainerStyle={styles.content}
    />
  );
});

const styles = StyleSheet.create({
  title: { paddingHorizontal: scale(16), paddingTop: verticalScale(12) },
  content: { paddingBottom: verticalScale(24) },
});
