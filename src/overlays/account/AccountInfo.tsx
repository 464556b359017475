/*
 * Shows the user's photo, name, gender, age group, bio and reviews, read from the user store on
 * each render; no copy is kept, so there is nothing to refresh after an edit elsewhere. A press on
 * the photo opens an action sheet, whose options hand over to one PhotoChange object, and that
 * object's isRunning flag feeds the busy state of the photo. A press on the texts opens the
 * profile editor, and a press on the reviews opens the report.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Colors, GENDER_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { OwnPhoto } from '~/components/players/OwnPhoto';
import { PhotoChange } from '~/components/players/PhotoChange';
import { ReviewStats } from '~/components/players/ReviewStats';
import { SvgIcon, Text, Touchable } from '~/components/ui';

/** Lets the sheet close before the picker or the prompt opens. */
const SHEET_LEAVES = 600;

/** The signed-in user's public profile details. Pressing one opens its editor. */
export class AccountInfo extends BaseComponent {
  /**
   * One instance serves the whole life of the component: choosing, removing and the busy state in
   * template must all refer to the same object.
   */
  private readonly photo = new PhotoChange();

  /**
   * Each option carries the delay, since each opens something else after the sheet. photo.choose
   * is handed over as a bare reference, so it has to work without its object as the receiver.
   * onRemoveProfileImage is declared further down, which is fine because it is read on the press
   * and not while the fields are set up.
   */
  private readonly onSelectProfileImage = () =>
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('common:select_profile_image'),
      options: [
        {
          key: 'replace',
          text: i18n.s('settings:replace_profile_picture'),
          delay: SHEET_LEAVES,
          action: this.photo.choose,
        },
        {
          key: 'remove',
          text: i18n.s('settings:remove_profile_picture'),
          textColor: Colors.RED,
          delay: SHEET_LEAVES,
          action: this.onRemoveProfileImage,
        },
      ],
    });

  /**
   * The sheet's option alone removes nothing: photo.remove is only handed over as the callback for
   * the confirmation.
   */
  private readonly onRemoveProfileImage = () =>
    this.stores.services.app.ui.confirm({
      title: i18n.s('settings:remove_profile_picture'),
      onConfirm: this.photo.remove,
    });

  private readonly onUpdateProfile = () =>
    this.stores.services.navigation.post('/overlays/account/update-profile');

  /**
   * The id is read at the press. The reviews, which call this, are drawn only when userId is not
   * null, so the route does not end in the word "null".
   */
  private readonly gotoReview = () =>
    this.stores.services.navigation.post(`/overlays/view-player-review/${this.stores.states.user.userId}`);

  private renderGender() {
    const { gender, ageGroup } = this.stores.states.user;
    // Gender and age group can each be missing. The filter drops the missing one, so the separator
    // appears only between two words: with both set the line reads "gender • age", with one set
    // just that word.
    const words = [
      gender && `common:player_gender.${gender}`,
      ageGroup && `common:player_age.${ageGroup}`,
    ].filter(Boolean);
    // The neutral icon goes with the placeholder text only. With an age group but no gender the
    // icon's name is null, so the line does not ask for something beside a value that is already
    // there.
    const isEmpty = !words.length;
    return (
      <View style={styles.gender}>
        <SvgIcon
          name={gender ? GENDER_ICON_MAP[gender] : isEmpty ? 'ico-gender' : null}
          size={13}
          color={Colors.DARKGRAY}
        />
        <Text type="note">
          {isEmpty ? i18n.s('AccountScreen:gender_empty') : words.map((key) => i18n.s(key!)).join(' • ')}
        </Text>
      </View>
    );
  }

  /**
   * An empty bio counts as missing both for the text and for its color, so the gray placeholder
   * takes its place. The reviews need a real id, as the store's userId can be null.
   */
  override template() {
    const { userId, name, username, bio } = this.stores.states.user;
    return (
      <View>
        <CourtLines />
        <View style={styles.sheet}>
          <Touchable
            aria-label={i18n.s('common:update_photo')}
            style={styles.photo}
            onPress={this.onSelectProfileImage}
          >
            <OwnPhoto size={92} isBusy={this.photo.isRunning} />
            <View style={styles.camera}>
              <SvgIcon name="ico-camera" size={14} color={Colors.WHITE} />
            </View>
          </Touchable>
          <Touchable style={styles.person} onPress={this.onUpdateProfile}>
            <Text type="largeTitle" align="center" role="heading">
              {name}
            </Text>
            <Text type="note">@{username}</Text>
            {this.renderGender()}
            <Text
              type="body"
              align="center"
              color={bio ? Colors.BLACK : Colors.MEDIUMGRAY}
              style={styles.bio}
            >
              {bio || i18n.s('AccountScreen:bio_placeholder')}
            </Text>
          </Touchable>
          {userId !== null && (
            <ReviewStats
              userId={userId}
              showSeeReviews
              fullReport
              onPress={this.gotoReview}
              style={styles.reviews}
            />
          )}
        </View>
      </View>
    );
  }
}

/** Decorative lines that end behind the picture. */
const CourtLines = () => (
  <View aria-hidden style={styles.court}>
    <Svg width="100%" height="100%" viewBox="0 -8 390 108" preserveAspectRatio="xMidYMin slice" opacity={0.6}>
      <Path d="M-100 40H134M256 40H490" stroke={Colors.WHITE} strokeWidth={5} />
      <Circle cx={195} cy={64} r={66} stroke={Colors.WHITE} strokeWidth={5} fill="none" />
    </Svg>
  </View>
);

/**
 * Negative margins make the layers overlap. Before scaling, the court is 92 high and the sheet
 * moves up by 24, which leaves 68 of it in view; the photo starts 48 above the sheet, so 20 below
 * the top of the court. Changing one of the three moves the picture against the lines.
 */
const styles = StyleSheet.create({
  court: { height: scale(92), backgroundColor: Colors.YELLOW },
  sheet: {
    alignItems: 'center',
    marginTop: -scale(24),
    paddingHorizontal: scale(16),
    paddingBottom: verticalScale(14),
    borderTopLeftRadius: scale(24),
    borderTopRightRadius: scale(24),
    backgroundColor: Colors.WHITE,
  },
  photo: {
    marginTop: -scale(48),
    borderRadius: scale(50),
    boxShadow: `0 0 0 ${scale(4)}px ${Colors.WHITE}`,
  },
  camera: {
    position: 'absolute',
    right: -scale(2),
    bottom: 0,
    width: scale(30),
    height: scale(30),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(15),
    backgroundColor: Colors.BLUE,
    boxShadow: `0 0 0 ${scale(3)}px ${Colors.WHITE}`,
  },
  person: { alignItems: 'center', marginTop: verticalScale(8) },
  gender: { flexDirection: 'row', alignItems: 'center', gap: scale(4), marginTop: verticalScale(2) },
  bio: { maxWidth: scale(270), marginTop: verticalScale(6) },
  reviews: {
    alignSelf: 'stretch',
    marginTop: verticalScale(14),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(14),
    borderWidth: 1,
    borderRadius: scale(16),
    borderColor: Colors.LIGHTERGRAY,
  },
});
