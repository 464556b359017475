import { contentUrl, type MediaItem } from '~/stores/media';

export interface OpenedPhotos {
  urls: readonly string[];
  /** In the order of the pictures, when the page was opened with them. */
  items: readonly MediaItem[];
  index: number;
}

const urlOf = (id: string) => contentUrl(id, 'lg');

/** Callers name pictures by URL, as items, by ID, or as files that are not uploaded yet. */
export interface PhotoSources {
  urls?: readonly string[];
  items?: readonly MediaItem[];
  ids?: readonly string[];
  localImages?: readonly string[];
  localImagesAndAttachments?: { images: readonly string[]; attachments: readonly string[] };
  initial_id?: string;
}

export function openedPhotos(data: PhotoSources): OpenedPhotos {
  const { ids = [], initial_id = '', items, localImages, localImagesAndAttachments, urls } = data;
  const found = (place: number) => Math.max(0, place);
  if (urls) return { urls, items: [], index: 0 };
  if (items)
    return {
      urls: items.map(({ id }: MediaItem) => urlOf(id)),
      items,
      index: found(items.findIndex(({ id }: MediaItem) => id === initial_id)),
    };
  if (localImages) return { urls: localImages, items: [], index: found(localImages.indexOf(initial_id)) };
  if (localImagesAndAttachments) {
    const { images, attachments } = localImagesAndAttachments;
    return {
      urls: [...images, ...attachments.map(urlOf)],
      items: [],
      index: found([...images, ...attachments].indexOf(initial_id)),
    };
  }
  return { urls: ids.map(urlOf), items: [], index: found(ids.indexOf(initial_id)) };
}
