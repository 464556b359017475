/*
 * Looks up people for the keyword being typed and shows them as a grid of faces. Each change of
 * channel or keyword restarts a short timer, and the request goes out when it runs out. A tap
 * hands the person to the parent, which writes the mention into the text.
 */
import type { Mentioned } from 'contract';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { TileName } from '~/components/players/TileName';
import { scale, Touchable, verticalScale } from '~/components/ui';
import stores from '~/stores';

interface Suggestion {
  id: number;
  name: string;
}

interface Props {
  channelId: string;
  /** What was typed after the "@"; null while no mention is being typed. */
  keyword: string | null;
  onChoose: (person: Mentioned) => void;
}

const PAUSE_IN_TYPING = 50;
const AVATAR = 44;

/** Suggests people to mention, above the field. */
export function ChatMentionSuggestions({ channelId, keyword, onChoose }: Props) {
  const [people, setPeople] = useState<readonly Suggestion[]>([]);

  useEffect(() => {
    // Clearing the timer cannot stop a request already under way, so this flag keeps a slow answer
    // for "a" from replacing the one for "an".
    let isOutdated = false;
    const timer = setTimeout(async () => {
      // Without a keyword nothing is requested, and the list is emptied.
      const found =
        keyword === null ? null : await stores.services.channels.getMentionSuggestions(channelId, keyword);
      if (!isOutdated) setPeople(found?.models ?? []);
    }, PAUSE_IN_TYPING);
    return () => {
      isOutdated = true;
      clearTimeout(timer);
    };
  }, [channelId, keyword]);

  // Checks the keyword too, because the old people stay in state until the timer has run.
  if (keyword === null || !people.length) return null;
  return (
    <ScrollView keyboardShouldPersistTaps="always" style={styles.panel} contentContainerStyle={styles.people}>
      {people.map(({ id, name }) => (
        <Touchable key={id} style={styles.person} onPress={() => onChoose({ id: String(id), name })}>
          <PlayerAvatar userId={id} size={AVATAR} disabled />
          <TileName name={name} />
        </Touchable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  panel: { flexGrow: 0, maxHeight: verticalScale(190) },
  people: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: verticalScale(12),
    paddingTop: verticalScale(14),
    paddingHorizontal: scale(6),
  },
  person: { width: '25%', alignItems: 'center', gap: verticalScale(5), paddingHorizontal: scale(3) },
});
