import type { GifRecord } from 'contract';
import { APIGateway } from '~/common/http';
import type { Page } from '~/common/paging';
import type { Gif } from '../app';
import { BaseService } from '../base';

export interface FoundGif extends Gif {
  title: string;
  /** A smaller rendition, for the picker's grid. */
  previewUrl: string;
}

interface Rendition {
  url: string;
  width: string;
  height: string;
}

interface GiphyRecord {
  id: string;
  title: string;
  images: { original: Rendition; fixed_width?: Rendition };
}

const GIPHY_API = 'https://api.giphy.com/v1/gifs';
const TIMEOUT = 15_000;

/** The back end's own GIFs have a relative path, because clients reach it by different hosts. */
export const gifSource = (url: string): string => (url.startsWith('/') ? APIGateway.baseUrl + url : url);

export class GifServices extends BaseService {
  /** Searches the external GIF service if it has an API key, else our back end. Null if the search failed. */
  search(page: Page): Promise<FoundGif[] | null> {
    const key = this.states.app.giphyApiKey;
    return key ? this.searchGiphy(key, page) : this.searchBackEnd(page);
  }

  private async searchBackEnd({ search, offset, limit }: Page): Promise<FoundGif[] | null> {
    const query = { keyword: search, skip: offset, limit };
    const { isSuccess, body } = await APIGateway.sendWithToken<GifRecord[]>('GET', '/gifs', query);
    if (!isSuccess) return null;
    return body.map(({ id, title, url, aspect_ratio }) => ({
      id,
      title,
      url,
      previewUrl: url,
      aspectRatio: aspect_ratio,
    }));
  }

  /** Bypasses the gateway, which would send the user's token to a third party. */
  private async searchGiphy(api_key: string, { search, offset, limit }: Page): Promise<FoundGif[] | null> {
    const query = new URLSearchParams({
      api_key,
      q: search,
      offset: String(offset),
      limit: String(limit),
      rating: 'pg',
    });
    const request = new AbortController();
    const timer = setTimeout(() => request.abort(), TIMEOUT);
    try {
      const response = await fetch(`${GIPHY_API}/${search ? 'search' : 'trending'}?${query}`, {
        signal: request.signal,
      });
      if (!response.ok) return null;
      const { data } = (await response.json()) as { data: GiphyRecord[] };
      return data.map(({ id, title, images: { original, fixed_width = original } }) => ({
        id,
        title,
        url: original.url,
        previewUrl: fixed_width.url,
        aspectRatio: Number(original.width) / Number(original.height) || 1,
      }));
    } catch {
      return null;
    } finally {
      clearTimeout(timer);
    }
  }
}
