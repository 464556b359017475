import { MeetPrivacy, UserRole } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { capitalize } from '~/common/utilities';
import { TabStrip } from '~/components/tabs';
import { BackButton, IconButton, SvgIcon, Text, TopSpace } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { headColor } from './headColor';
import { MeetMenu } from './MeetMenu';
import type { MeetPage } from './MeetPage';

interface Props {
  page: MeetPage;
  meet: Meet;
  onClose: () => void;
}

/** The meet's name and time, on the colour of the user's RSVP status. */
export const MeetDetailHeader = observer(({ page, meet, onClose }: Props) => (
  <View style={{ backgroundColor: headColor(meet) }}>
    <PageAnnouncement title={meet.name} />
    <TopSpace extraSpace={4} />
    <View style={styles.row}>
      <View style={styles.side}>
        <BackButton onPress={onClose} />
      </View>
      <Text size={13} weight={700} align="center" style={styles.when}>
        {capitalize(meet.ownStartLocalMoment.format(i18n.s('MeetDetailOverlay:meet_start_date_time_format')))}
      </Text>
      <View style={[styles.side, styles.end]}>
        {meet.allowShare && (
          <IconButton
            icon="ico-share"
            label={i18n.s('common:share')}
            onPress={() => stores.services.navigation.post(`/overlays/share/meet/${meet.id}`)}
          />
        )}
        <IconButton
          icon="ico-more"
          size={21}
          label={i18n.s('common:more')}
          onPress={() => new MeetMenu(meet, onClose).open()}
          style={meet.allowShare && styles.closer}
        />
      </View>
    </View>
    <Text
      size={19}
      weight={800}
      uppercase
      align="center"
      numberOfLines={3}
      role="heading"
      style={styles.name}
    >
      {meet.name}
      {meet.privacy === MeetPrivacy.Private && (
        <>
          {' '}
          <SvgIcon name="ico-lock" size={16} color={Colors.BLUE} label={i18n.s('common:private')} />
        </>
      )}
    </Text>
    {stores.states.user.role === UserRole.Admin && (
      <Text type="note" align="center" style={styles.id}>
        ID: {meet.id}
      </Text>
    )}
    <TabStrip onHead tabs={page.tabs} />
  </View>
));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(6) },
  /** As wide as two icons, so that the date is centred. */
  side: { flexDirection: 'row', width: 84 },
  end: { justifyContent: 'flex-end' },
  closer: { marginLeft: -4 },
  when: { flex: 1 },
  /**
   * Vietnamese capitals can have two diacritics. They need this line height, or they would be clipped, and those of a
   * fourth line would show. In a bottom padding, browsers show that line itself.
   */
  name: {
    lineHeight: scale(30),
    paddingHorizontal: scale(24),
    paddingTop: scale(4),
    marginBottom: verticalScale(10),
  },
  id: { paddingBottom: verticalScale(6) },
});
