/*
 * Draws the large competition card from a competition that is passed in, cached or loaded by its
 * id. `cardStatus` supplies the colors and the optional status text, `CompetitionCardFacts` fills
 * the body, and `context` adapts the card to its place in a chat. As an observer, the card follows
 * changes to the competition it shows.
 */
import { CompetitionMediaType, CompetitionPrivacy, CompetitionStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { textColorOn } from '~/common/colors';
import i18n from '~/common/i18n';
import { cardStyle, Colors, Image, Images, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { contentUrl } from '~/stores/media';
import { PendingCard } from '~/components/content/PendingCard';
import { useLoader } from '~/components/loading';
import { SportDisc } from '~/components/sports/SportDisc';
import { openCompetition } from '~/components/competitions/openCompetition';
import { matchesToGo } from '~/components/competitions/status';
import { cardStatus } from './cardStatus';
import { CompetitionCardFacts } from './CompetitionCardFacts';

interface Props {
  competitionId: string;
  /** Overrides the cached competition. */
  competition?: Competition;
  /** "chat-activity" has no banner; "chat-row-message" says so when the competition is private. */
  context?: 'chat-activity' | 'chat-row-message';
  /** Overrides the default action, which opens the competition. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * A cover with a local file uses that file, and otherwise the URL made from its id. Without a
 * primary cover the default image is shown.
 */
function bannerOf({ media }: Competition) {
  const cover = media.find(({ type }) => type === CompetitionMediaType.PrimaryCover)?.media;
  return cover ? (cover.localPath ?? contentUrl(cover.id)) : Images.competitionDefaultImage();
}

/** The large card of a competition, with its banner. `CompetitionCard` is the one-row form. */
export const CompetitionCardComponent = observer((props: Props) => {
  const { competitionId, context, onPress, style } = props;
  const { services, states } = stores;
  // The loader is created even when a competition is passed in, since hooks must run on every
  // render. `cached` then offers that competition too.
  const loader = useLoader(competitionId, {
    load: () => services.competitions.competition.loadCompetitionById(competitionId),
    cached: () => props.competition ?? states.competitions.getCompetitionById(competitionId),
  });
  const competition = props.competition ?? loader.value;
  // Most places show nothing until there is a competition. A chat message keeps its place with a
  // pending card, which gets the loader and the text for a private competition.
  if (!competition) {
    if (context !== 'chat-row-message') return null;
    const privateText = i18n.s('CompetitionCard:private_description');
    return <PendingCard loader={loader} icon="ico-trophy" privateText={privateText} style={style} />;
  }
  const { header, strip, i18nKey } = cardStatus(competition);
  // A cancelled competition has no banner in any context.
  const hasBanner = competition.status !== CompetitionStatus.Cancelled && context !== 'chat-activity';
  // Only a member of a team or an admin sees the number of matches to go. For others it is 0,
  // which hides the note. The test `matches > 0` below also keeps a bare 0 from being rendered
  // outside a Text.
  const matches = competition.userTeam || competition.isUserAdmin ? matchesToGo(competition) : 0;
  // Without a status text the strip is left out and the sport disc is white. With one, the disc
  // takes the strip's color, unless that is blue, which gives white again.
  return (
    <Touchable onPress={onPress ?? (() => openCompetition(competitionId))} style={[cardStyle, style]}>
      <View style={styles.clip}>
        {hasBanner && (
          <Image source={bannerOf(competition)} resizeMode="cover" loadingDisabled style={styles.banner} />
        )}
        <View style={[styles.header, { backgroundColor: header }]}>
          <SportDisc
            sportId={competition.sportId}
            size={36}
            color={i18nKey && strip !== Colors.BLUE ? strip : Colors.WHITE}
          />
          <View style={styles.titles}>
            <Text type="item" numberOfLines={2}>
              {competition.name}
            </Text>
            {matches > 0 && (
              <Text type="note">{i18n.s('CompetitionCard:num_upcoming_matches', { num: matches })}</Text>
            )}
          </View>
          {competition.privacy === CompetitionPrivacy.Private && (
            <SvgIcon name="ico-lock" size={14} color={Colors.BLUE} />
          )}
        </View>
        <CompetitionCardFacts competition={competition} />
        {i18nKey && (
          <Text
            size={11}
            weight={800}
            align="center"
            uppercase
            numberOfLines={1}
            color={textColorOn(strip)}
            style={[styles.strip, { backgroundColor: strip }]}
          >
            {i18n.s(i18nKey)}
          </Text>
        )}
      </View>
    </Touchable>
  );
});

/**
 * The inner view does the clipping, so that the square corners of the banner and the strip follow
 * the radius of 16.
 */
const styles = StyleSheet.create({
  clip: { borderRadius: scale(16), overflow: 'hidden' },
  banner: { width: '100%', height: scale(100) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingHorizontal: scale(12),
    paddingVertical: scale(10),
  },
  titles: { flex: 1 },
  strip: { paddingVertical: scale(7) },
});
