import { Language } from 'contract';
import { StyleSheet, View } from 'react-native';
import { Configuration } from '~/common/configuration';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import { urlEncoded } from '~/common/utilities';
import { Fact } from '~/components/details/Fact';
import { Button, Colors, Modal, ModalAnchor, scale, Text, verticalScale } from '~/components/ui';
import { BaseBottomSheet } from '~/components/ui/sheets/BaseBottomSheet';
import { copyText } from '~/platform/clipboard';

/** One link for every week: the site redirects it to the schedule's next meet. */
export default class ShareScheduleOverlay extends BaseBottomSheet<{ scheduleId: string }> {
  get nextMeetLink(): string {
    const { locale } = this.stores.states.user;
    const prefix = locale && locale !== Language.English ? `/${locale}` : '';
    const id = urlEncoded(this.route.data.scheduleId);
    return `${Configuration.settings.WEB_BASE_URL}${prefix}/s/${id}/next`;
  }

  private readonly onCopyNextMeetLink = async () => {
    const { ui } = this.stores.services.app;
    try {
      await copyText(this.nextMeetLink);
    } catch {
      return ui.indicateError();
    }
    await this.close();
    ui.indicate(i18n.s('ShareActionSheetOverlay:link_copied'));
  };

  override template() {
    const title = i18n.s('ShareScheduleOverlay:title');
    return (
      <Modal label={title} anchor={ModalAnchor.Bottom} onRequestClose={this.close}>
        <View style={styles.sheet}>
          <Text type="section" role="heading" style={styles.title}>
            {title}
          </Text>
          <Fact
            icon="ico-share"
            text={i18n.s('ShareScheduleOverlay:next_meet.title')}
            note={i18n.s('ShareScheduleOverlay:next_meet.description')}
          />
          <View style={styles.row}>
            <View style={styles.link}>
              <Text type="body" numberOfLines={1} selectable>
                {this.nextMeetLink}
              </Text>
            </View>
            <Button
              iconLabel="ico-copy"
              aria-label={i18n.s('common:copy_link')}
              fullWidth={false}
              onPress={this.onCopyNextMeetLink}
            />
          </View>
        </View>
      </Modal>
    );
  }
}

const styles = StyleSheet.create({
  sheet: {
    paddingTop: scale(24),
    paddingBottom: safeBottomSpace + verticalScale(20),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  title: { marginHorizontal: scale(16), marginBottom: scale(4) },
  row: { flexDirection: 'row', gap: scale(8), marginTop: scale(8), marginHorizontal: scale(16) },
  link: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: scale(12),
    borderRadius: scale(8),
    backgroundColor: Colors.LIGHTBLUE,
  },
});
