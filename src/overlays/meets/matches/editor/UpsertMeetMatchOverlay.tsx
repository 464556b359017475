import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { AsyncAction } from '~/components/forms';
import { Button, Footer, OverlayHeader } from '~/components/ui';
import type { Meet, MeetMatch } from '~/stores/meets';
import { matchDraft, outgoingMatch } from './matchDraft';
import { PlaceCells } from './PlaceCells';
import { UpsertMeetMatchSetTeam } from './UpsertMeetMatchSetTeam';

/** Creates a match by hand, or changes the round, court and sides of one. */
export default class UpsertMeetMatchOverlay extends BaseOverlay<{ meetId: string; matchId?: string }> {
  private readonly meet = this.stores.states.meets.getByMeetId(Number(this.route.data.meetId));
  private readonly existing = this.meet?.matches.find(({ id }) => id === this.route.data.matchId);
  private readonly match = this.meet && matchDraft(this.meet, this.existing);
  private readonly before = this.meet && this.existing && matchDraft(this.meet, this.existing);

  private readonly save = new AsyncAction(async (meet: Meet, match: MeetMatch) => {
    const { isSuccess } = await this.stores.services.meets.matches.persistMatches(meet.id, [
      outgoingMatch(meet, match, this.before),
    ]);
    if (isSuccess) await this.close();
  });

  override template() {
    const { meet, match, existing } = this;
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s(existing ? 'matches:update_match' : 'matches:custom_match')}
          showBackButton
          onBack={this.close}
        />
        {meet && match && (
          <>
            <PlaceCells meet={meet} match={match} />
            <View style={styles.sides}>
              <UpsertMeetMatchSetTeam
                meet={meet}
                side={match.team1}
                opponent={match.team2}
                onChange={(side) => (match.team1 = side)}
              />
              <UpsertMeetMatchSetTeam
                meet={meet}
                side={match.team2}
                opponent={match.team1}
                onChange={(side) => (match.team2 = side)}
              />
            </View>
            <Footer>
              <Button
                label={i18n.s(existing ? 'matches:update_match' : 'matches:create_match')}
                {...this.save.button(meet, match)}
              />
            </Footer>
          </>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  sides: { flex: 1, flexDirection: 'row', gap: scale(10), padding: scale(12) },
});
