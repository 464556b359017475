import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { Images } from '../artwork';
import { Button } from '../buttons/Button';
import { Image } from '../images/Image';
import { Text } from '../text/Text';

interface Props {
  picture: ImageSourcePropType;
  pictureWidth?: number;
  title: string;
  text?: string;
  /** The call to action, if there is one. */
  action?: { label: string; icon?: IconName; onPress: () => void };
}

/** The empty state of a list or page. Its heading is below the second level, from which a browser window takes its title. */
export const EmptyState = ({ picture, pictureWidth = 170, title, text, action }: Props) => (
  <View style={styles.page}>
    <Image
      source={picture}
      resizeMode="contain"
      loadingDisabled
      style={{ width: scale(pictureWidth), height: scale(128) }}
    />
    <Text type="section" align="center" role="heading" aria-level={3} style={styles.title}>
      {title}
    </Text>
    {text && (
      <Text type="body" size={13} align="center" color={Colors.DARKGRAY}>
        {text}
      </Text>
    )}
    {action && (
      <Button
        size="sm"
        label={action.label}
        iconLeft={action.icon}
        onPress={action.onPress}
        style={styles.button}
      />
    )}
  </View>
);

/** For a page that could not be loaded. */
export const ErrorState = ({ onRetry }: { onRetry: () => void }) => (
  <EmptyState
    picture={Images._404()}
    title={i18n.s('kit:failed.title')}
    text={i18n.s('kit:failed.text')}
    action={{ label: i18n.s('common:retry'), icon: 'ico-reset', onPress: onRetry }}
  />
);

/** For what the server refuses to show to this user. */
export const PrivateState = () => <EmptyState picture={Images.lock()} title={i18n.s('common:private')} />;

const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingHorizontal: scale(22), paddingVertical: scale(18) },
  title: { marginTop: scale(8), marginBottom: scale(2) },
  button: { marginTop: scale(10) },
});
