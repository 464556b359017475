import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { FormFrame } from '~/components/forms';
import { Colors, Image, Images, OverlayHeader, scale, Text } from '~/components/ui';
import { SmallMeetCard } from './SmallMeetCard';

/** The meets that an edit of their schedule would have moved into the past. They keep their time. */
export default class MeetBecomesPastOverlay extends BaseOverlay<{ meetIds: string }> {
  private get ids() {
    return this.route.data.meetIds.split(',').map(Number).filter(Boolean);
  }

  override async init(): Promise<void> {
    await this.stores.services.meets.loadMeetsByIds(this.ids);
  }

  override template() {
    const meets = this.stores.states.meets.meets.filter(({ id }) => this.ids.includes(id));
    const header = (
      <View style={styles.head}>
        <OverlayHeader showBackButton shadow={false} onBack={this.close} />
        <Image
          source={Images.victoryIcon()}
          resizeMode="contain"
          loadingDisabled
          align="center"
          style={styles.picture}
        />
        <Text type="header" weight={800} align="center" role="heading" style={styles.words}>
          {i18n.s('MeetBecomesPastOverlay:title')}
        </Text>
        <Text size={14} weight={700} align="center" color={Colors.RED} style={styles.words}>
          {i18n.s('MeetBecomesPastOverlay:description')}
        </Text>
      </View>
    );
    return (
      <FormFrame hasCards header={header}>
        {meets.map((meet) => (
          <SmallMeetCard key={meet.id} meet={meet} />
        ))}
      </FormFrame>
    );
  }
}

const styles = StyleSheet.create({
  head: { paddingBottom: scale(16), backgroundColor: Colors.WHITE },
  picture: { width: scale(104), height: scale(104) },
  words: { marginTop: scale(8), marginHorizontal: scale(24) },
});
