import { View } from 'react-native';
import i18n from '~/common/i18n';
import {
  BaseStyles,
  BasicLoading,
  BlockShimmer,
  CircleShimmer,
  CustomShimmer,
  EmptyState,
  ErrorState,
  FailedLine,
  Image,
  Images,
  Media,
  RowSkeleton,
  scale,
  Skeleton,
} from '~/components/ui';
import { Section } from './Section';

const nothing = () => {};
const picture = { width: scale(96), height: scale(64) };

export const States = () => (
  <>
    <Section title="Loading">
      <Skeleton style={BaseStyles.bgWhite}>
        <RowSkeleton />
        <RowSkeleton width={190} />
      </Skeleton>
    </Section>
    <Section title="Loading: lines, a disc, any shape, words" style={[BaseStyles.bgWhite, BaseStyles.p16]}>
      <BlockShimmer width={160} height={12} />
      <CircleShimmer size={48} />
      <CustomShimmer
        layout={[{ key: 'tile', width: scale(120), height: scale(64), borderRadius: scale(16) }]}
      />
      <BasicLoading />
    </Section>
    <Section title="Empty" style={BaseStyles.bgWhite}>
      <EmptyState
        picture={Images.noResults()}
        title={i18n.s('MatchHistory:empty.title')}
        text={i18n.s('StatsSection:empty.body')}
        action={{ label: i18n.s('common:search'), onPress: nothing }}
      />
    </Section>
    <Section title="Failed">
      <View style={BaseStyles.bgWhite}>
        <ErrorState onRetry={nothing} />
      </View>
      <FailedLine text={i18n.s('kit:more_failed')} onRetry={nothing} />
    </Section>
    <Section title="Media that the server doesn't have">
      <Media id="none" style={{ width: scale(160), height: scale(120) }} />
    </Section>
    <Section title="Image: there, loading, second source, none" row>
      <Image source={Images.hiFive()} style={picture} />
      <Image source="/never" style={picture} />
      <Image sourceSet={['/missing.png', Images.trophy()]} resizeMode="contain" style={picture} />
      <Image
        source="/missing.png"
        style={picture}
        defaultComponent={<Image source={Images.grayAvatar()} style={picture} />}
      />
    </Section>
  </>
);
