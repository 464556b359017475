/*
 * Keeps the photos of a coach profile in step with uploads that are still running. A picked file
 * is uploaded, then saved to the profile, and only then put into the user's own state. Until that
 * point it exists only in `uploads`, from which `slides` derives what to draw.
 */
import { MediaContext, MediaStatus, MOST_COACH_PICTURES } from 'contract';
import { observableRef, runInAction, when } from 'mobx';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import type { PickedImage } from '~/platform/photos';
import { CoachMedia } from '~/stores/coaches';
import { ownCoach } from './ownCoach';

export interface Slide {
  /** None for a photo that is being added. */
  mediaId?: string;
  /**
   * True while the photo is being added or replaced.
   */
  isBusy: boolean;
}

/** The photos of one of the user's coach profiles. Pending uploads are kept apart, so a failure has nothing to undo. */
export class CoachPhotos extends BaseComponentModel {
  @observableRef private accessor uploads: readonly { replacedId?: string }[] = [];
  private readonly coachId: number;

  constructor(coachId: number) {
    super();
    this.coachId = coachId;
  }

  get slides(): Slide[] {
    // Entries without a media id are left out.
    const stored = ownCoach(this.coachId)?.media.flatMap(({ media }) => media?.id ?? []) ?? [];
    return [
      ...stored.map((mediaId) => ({
        mediaId,
        isBusy: this.uploads.some(({ replacedId }) => replacedId === mediaId),
      })),
      ...this.uploads.filter(({ replacedId }) => !replacedId).map(() => ({ isBusy: true })),
    ];
  }

  get mayAdd(): boolean {
    // Running additions count as well: 2 stored and 1 on its way make 3. A replacement adds none.
    return this.slides.length < MOST_COACH_PICTURES;
  }

  /** Adds a photo, or replaces the given one. */
  pick(replacedId?: string): void {
    this.stores.services.app.ui.showMediaPicker({ maxWidth: 1024, maxHeight: 1024 }, ([file]) => {
      if (file) void this.upload(file, replacedId);
    });
  }

  remove(mediaId: string): void {
    void this.stores.services.coaches.coachMedia.deleteCoachMedia(this.coachId, mediaId);
  }

  private async upload(file: PickedImage, replacedId?: string): Promise<void> {
    const upload = { replacedId };
    this.uploads = [...this.uploads, upload];
    const photo = await this.attach(file, replacedId);
    runInAction(() => {
      // Compared by identity, since two additions at once look the same otherwise.
      this.uploads = this.uploads.filter((other) => other !== upload);
      // In one action with the line above, so the slide neither vanishes nor shows twice in
      // between.
      if (photo) this.store(photo, replacedId);
    });
    if (!photo) this.stores.services.app.ui.indicateError(i18n.s('common:error_uploading'));
  }

  private async attach(file: PickedImage, replacedId?: string): Promise<CoachMedia | null> {
    const { services, states } = this.stores;
    const item = await services.media.upload(file, MediaContext.Coach, states.user.userId!);
    // The upload call returns before the file is through; its status tells when.
    await when(() => item.status !== MediaStatus.Pending);
    if (item.status !== MediaStatus.Success) return null;
    const photo = Object.assign(new CoachMedia(states, {}), { media: item });
    const response = await services.coaches.coachMedia.saveCoachMedia(this.coachId, photo, replacedId, {
      silent: true,
    });
    return response.isSuccess ? photo : null;
  }

  /** The user may have been reloaded meanwhile, with or without the new photo. */
  private store(photo: CoachMedia, replacedId?: string): void {
    const coach = ownCoach(this.coachId);
    if (!coach) return;
    // Drops the photo if a reload has already brought it, so it can't appear twice.
    const others = coach.media.filter(({ media }) => media?.id !== photo.media!.id);
    // Replacing b in a, b, c by x gives a, x, c. If b is already gone, x goes to the end.
    const place = others.findIndex(({ media }) => media?.id === replacedId);
    coach.media =
      place < 0 ? [...others, photo] : others.map((held, index) => (index === place ? photo : held));
    void this.stores.states.user.offlineSave();
  }
}
