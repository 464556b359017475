import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import type { Loader } from '~/common/loading';
import { FailedLine } from '~/components/ui';
import { GoneCard, LoadingCard, smallCardStyles } from './SmallCard';

interface Props {
  loader: Pick<Loader<unknown>, 'state' | 'load'>;
  /** The icon for the attachment's type. */
  icon: IconName;
  skeleton?: ReactNode;
  privateText?: string;
  style?: StyleProp<ViewStyle>;
}

/** The placeholder of a small card whose subject is loading, failed to load, deleted or private. */
export const PendingCard = observer(({ loader, icon, skeleton, privateText, style }: Props) => {
  const { state } = loader;
  if (state === 'loading') return skeleton ?? <LoadingCard style={style} />;
  if (state === 'failed')
    return (
      <View style={[smallCardStyles.card, styles.failed, style]}>
        <FailedLine text={i18n.s('kit:failed.title')} onRetry={loader.load} />
      </View>
    );
  const text = (state === 'private' && privateText) || i18n.s('common:not_available.short');
  return <GoneCard icon={icon} text={text} style={style} />;
});

const styles = StyleSheet.create({ failed: { overflow: 'hidden' } });
