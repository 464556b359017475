/*
 * Defines the content of the tutorial's pages as a table: a picture for each language, its size
 * and, for some pages, a backdrop. Two backdrops are split across neighbours, the phone over
 * 'rsvp' and 'setup_teams' and the phrase over 'tags' and 'kudos'. The order of the entries
 * therefore matters: moving one of a pair separates the halves.
 */
import { Image, StyleSheet } from 'react-native';
import { Images, scale, Text, verticalScale } from '~/components/ui';

/**
 * Negative offsets push each half past the edge of its container. Of the phone's width of 250, 32
 * lie beyond the right edge on the first page and 93 beyond the left edge on the next.
 */
const styles = StyleSheet.create({
  phone: { position: 'absolute', top: 0, width: scale(250), height: scale(409) },
  phoneRight: { right: -scale(32) },
  phoneLeft: { left: -scale(93) },
  motto: { position: 'absolute', bottom: verticalScale(40), width: scale(600) },
  mottoStart: { right: -scale(80), textAlign: 'right' },
  mottoEnd: { left: -scale(62) },
});

const phone = (side: 'phoneLeft' | 'phoneRight') => (
  <Image source={Images.phoneFrame()} resizeMode="contain" style={[styles.phone, styles[side]]} />
);

/** One phrase, the same in every language, that runs across two neighbouring pages. */
const motto = (text: string, part: 'mottoStart' | 'mottoEnd') => (
  <Text size={56} weight={900} color="rgba(255, 255, 255, 0.3)" style={[styles.motto, styles[part]]}>
    {text}
  </Text>
);

/**
 * These are functions, called only when a page renders, and then without `Images` as their `this`.
 */
const {
  enRsvp,
  viRsvp,
  enSetupTeams,
  viSetupTeams,
  enPosition,
  viPosition,
  enTags,
  viTags,
  enKudos,
  viKudos,
  enCohostsCoaches,
  viCohostsCoaches,
  photoCollage,
  enMeetScores,
  viMeetScores,
} = Images;

/** The pages after the intro, in order, with their pictures by language. */
export const PAGES = {
  rsvp: { en: enRsvp, vi: viRsvp, width: 264, height: 356, backdrop: phone('phoneRight') },
  setup_teams: { en: enSetupTeams, vi: viSetupTeams, width: 264, height: 347, backdrop: phone('phoneLeft') },
  positions: { en: enPosition, vi: viPosition, width: 310, height: 348 },
  tags: { en: enTags, vi: viTags, width: 310, height: 222, backdrop: motto('#fortheloveof', 'mottoStart') },
  kudos: { en: enKudos, vi: viKudos, width: 310, height: 263, backdrop: motto('veofthegame', 'mottoEnd') },
  cohost_coaches: { en: enCohostsCoaches, vi: viCohostsCoaches, width: 310, height: 201 },
  meet_photos: { en: photoCollage, vi: photoCollage, width: 350, height: 296 },
  meet_scores: { en: enMeetScores, vi: viMeetScores, width: 310, height: 244 },
};
