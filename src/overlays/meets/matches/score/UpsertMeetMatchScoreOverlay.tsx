/*
 * Holds the page on which a match is scored, from loading a draft to saving or deleting. The draft
 * is a working copy: live changes of the stored match flow into it through a reaction, and the
 * header and set list edit it. Done saves it and closes the page, or keeps the page open on
 * failure. The isDone flag ties these paths together, since it stops the following and repeated
 * saves while the page is finishing.
 */
import { PICKLEBALL_SPORT_ID } from 'contract';
import { observable, observableRef, reaction } from 'mobx';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n, { sportText } from '~/common/i18n';
import { safeBottomSpace, safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { DUPRMatchStatus } from '~/components/matches/DUPRMatchStatus';
import { Button, IconButton, LinkButton, Text } from '~/components/ui';
import { IconLink } from '../IconLink';
import { openMatchEditor } from '../links';
import { MeetMatchHeader } from './MeetMatchHeader';
import { draftOf, type ScoreDraft } from './ScoreDraft';
import { ScoreSets } from './ScoreSets';

/** Shows the sets of a meet's match, and lets those who may do so enter them. Nothing is sent before Done. */
export default class UpsertMeetMatchScoreOverlay extends BaseOverlay<{ meetId: string; matchId: string }> {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN, 200);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT, 200);
  /**
   * Null when the meet or the match isn't in the stores yet; onActive then tries again.
   */
  @observableRef private accessor draft = this.createDraft();
  /**
   * Tells onActive that the user comes back from the match editor. Nothing is drawn from it, so it
   * isn't observable.
   */
  private isEditorOpen = false;
  /**
   * True while a save runs, after it has succeeded, and once a deletion is confirmed.
   */
  @observable private accessor isDone = false;
  private stopFollowing?: () => void;

  /** Shows what others enter meanwhile. */
  override async init(): Promise<void> {
    // Compares one JSON string, so the draft follows when the content differs and not at every
    // touch of the stores. The draft is read inside, so a draft created later is followed as well.
    this.stopFollowing = reaction(
      () => {
        const stored = this.draft?.stored;
        // A live update changes a set in place, which `toJSON` does not observe.
        const points = stored?.scores.map(({ team1Score, team2Score }) => [team1Score, team2Score]);
        return JSON.stringify([stored, points]);
      },
      () => !this.isDone && this.draft?.follow(),
    );
    await this.onActive();
  }

  override async destroy(): Promise<void> {
    // Without this the reaction would go on updating the draft of a closed page.
    this.stopFollowing?.();
  }

  /** Also runs when the app returns to the foreground, which must not drop unsaved points. */
  override async onActive(): Promise<void> {
    // After the editor, the stored round and court win: if the draft had round 3 and the match now
    // has 4, it shows 4. On other returns the draft's unsaved round 3 stays.
    if (this.draft) this.draft.follow({ keepsPlace: !this.isEditorOpen });
    else this.draft = this.createDraft();
    this.isEditorOpen = false;
  }

  /**
   * The route holds the meet id as text, so it is converted for the lookup, while match ids are
   * compared as they are.
   */
  private createDraft(): ScoreDraft | null {
    const { meetId, matchId } = this.route.data;
    const meet = this.stores.states.meets.getByMeetId(Number(meetId));
    const match = meet?.matches.find(({ id }) => id === matchId);
    return meet && match ? draftOf(meet, match) : null;
  }

  private async onSave(draft: ScoreDraft): Promise<void> {
    // The flag is set before the first wait, so a second tap on Done can't send the points twice.
    if (this.isDone) return;
    this.isDone = true;
    // After a failure the page stays open with the points that were entered.
    if (await draft.save()) await this.stores.services.navigation.pop(this.componentId, { activate: false });
    else {
      // Changes that arrived during the save were skipped by the reaction, so the draft catches up
      // here, after the flag is cleared.
      this.isDone = false;
      draft.follow();
    }
  }

  private onEdit({ meet, match }: ScoreDraft): void {
    // Set before the editor opens, so that the next onActive takes over the place chosen there.
    this.isEditorOpen = true;
    void openMatchEditor(meet, match.id);
  }

  private onDelete({ meet, match }: ScoreDraft): void {
    const { app, meets } = this.stores.services;
    app.ui.confirm({
      body: i18n.s('matches:delete.confirmation'),
      yes: i18n.s('common:delete'),
      onConfirm: () => {
        // Comes before the deletion, because the stored match may vanish while the page is still
        // closing; the flag keeps the match on screen instead of the text for a missing one.
        this.isDone = true;
        return Promise.all([meets.matches.deleteMatch(meet.id, match.id), this.close()]);
      },
    });
  }

  override template() {
    // The match is drawn while it is stored or the page is finishing. If somebody else deletes it
    // meanwhile, the empty text takes its place.
    const { draft } = this;
    return (
      <View style={styles.page}>
        <IconButton
          icon="ico-cancel"
          size={24}
          label={i18n.s('common:close')}
          onPress={this.close}
          style={styles.cross}
        />
        {draft && (draft.stored || this.isDone) ? (
          this.renderMatch(draft)
        ) : (
          <View style={styles.card}>
            <Text type="body" align="center" style={styles.gone}>
              {i18n.s('matches:upsert_score_empty_text')}
            </Text>
          </View>
        )}
      </View>
    );
  }

  private renderMatch(draft: ScoreDraft) {
    // The set list needs both sides chosen. Delete needs the right to manage matches, and Edit
    // also needs a match without a DUPR submission.
    const { meet, match, canEdit, canScore } = draft;
    const addText = sportText(
      meet.sport,
      meet.sport?.sets_term === 'GAME' ? 'matches:add_game' : 'matches:add_scoreset',
    );
    return (
      <>
        <View style={styles.card}>
          <MeetMatchHeader meet={meet} match={match} canEdit={canEdit} onEdit={() => this.onEdit(draft)} />
          {canScore && <ScoreSets draft={draft} />}
          {meet.sportId === PICKLEBALL_SPORT_ID && (
            <DUPRMatchStatus
              match={draft.stored ?? match}
              timezone={meet.community?.timezone}
              style={styles.dupr}
            />
          )}
          <View style={styles.footer}>
            {draft.canAddSet && (
              <LinkButton size={14} label={`+ ${addText}`} onPress={() => draft.addSet()} />
            )}
            <Button
              size="sm"
              label={i18n.s('common:done')}
              isBusy={this.isDone}
              onPress={() => this.onSave(draft)}
              style={styles.done}
            />
          </View>
        </View>
        {meet.userParticipant?.canManageMatches && (
          <View style={styles.commands}>
            <IconLink
              icon="ico-trash"
              label={i18n.s('common:delete')}
              color={Colors.BLACK}
              iconColor={Colors.RED}
              onPress={() => this.onDelete(draft)}
            />
            {canEdit && (
              <IconLink
                icon="ico-settings"
                label={i18n.s('common:edit')}
                color={Colors.BLACK}
                onPress={() => this.onEdit(draft)}
              />
            )}
          </View>
        )}
      </>
    );
  }
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: scale(14),
    paddingTop: safeTopSpace,
    paddingBottom: safeBottomSpace + scale(12),
    backgroundColor: '#FEC945',
  },
  cross: { alignSelf: 'flex-end' },
  card: { flexShrink: 1, borderRadius: scale(24), backgroundColor: Colors.WHITE },
  gone: { margin: scale(24) },
  dupr: { marginHorizontal: scale(14), marginTop: verticalScale(12) },
  footer: { flexDirection: 'row', alignItems: 'center', padding: scale(14) },
  done: { minWidth: scale(104), marginLeft: 'auto' },
  commands: { flexDirection: 'row', justifyContent: 'center' },
});
