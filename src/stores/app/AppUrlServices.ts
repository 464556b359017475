import type { SlugRecord } from 'contract';
import { Configuration } from '~/common/configuration';
import { path } from '~/common/http';
import { Logger } from '~/common/logging';
import { links } from '~/platform/links';
import { type MapPlace, openInMaps } from '~/platform/open-in-maps';
import { BaseAPI, BaseService } from '../base';
import { hostOf, readLink, type SharedLink, unwrapLink } from './sharedLink';

class UrlAPI extends BaseAPI {
  getSlugReference(slug: string) {
    return this.gateway.send<SlugRecord>('GET', path`/slugs/${slug}`);
  }
}

/** Links that people share, and places on a map. */
export class AppUrlServices extends BaseService {
  readonly api = new UrlAPI();
  private stopListening?: () => void;
  private isLaunchLinkTaken = false;
  /** Came while there was no first screen yet to open it over. */
  private waiting: string | null = null;

  override async init(): Promise<void> {
    this.stopListening?.();
    this.stopListening = links.listen((url) => void this.onOpenURL({ url }));
  }

  /** Whether the link led to a page. While nobody is signed in it leads nowhere. */
  async onOpenURL({ url }: { url?: string | null }): Promise<boolean> {
    if (!url || !this.states.auth.isLoggedIn) return false;
    if (this.states.navigation.screens.length) return this.open(url);
    this.waiting = url;
    return false;
  }

  /** Opens what the app was launched for, once; a link that came since then goes first. */
  async openLaunchLink(): Promise<void> {
    const launch = this.isLaunchLinkTaken ? null : links.launch().catch(() => null);
    this.isLaunchLinkTaken = true;
    const link = this.waiting ?? (await launch);
    this.waiting = null;
    if (link) await this.open(link);
  }

  dropWaitingLink(): void {
    this.waiting = null;
  }

  /** Follows a link within the app; false when it leads to none of its pages. */
  async open(url: string): Promise<boolean> {
    const { app, channels, navigation } = this.services;
    try {
      app.debug.log(`ORIGINAL URL: ${url}`);
      const link = unwrapLink(url);
      app.debug.log(`PARSED URL: ${link}`);
      const channel = readLink(link).found.find(({ form }) => form === 'channel');
      const route = await this.getRoute(link);
      if (route) {
        await navigation.popByUrlFragment(route.split('?')[0]!);
        await navigation.post(route);
      } else if (channel) await channels.navigate(channel.value);
      return Boolean(route ?? channel);
    } catch (error) {
      Logger.warn('LINK', error);
      return false;
    }
  }

  /** The route that a link stands for. A chat has none of its own: `open` finds its place. */
  async getRoute(url: string): Promise<string | null> {
    const link = readLink(url);
    this.services.app.debug.log(`LINKED URL: ${link.address}`);
    if (link.query) this.services.app.debug.log(`LINKED DATA: ?${link.query}`);
    for (const { form, value } of link.found) {
      const page = await this.findPage(form, value, url);
      if (page) return `${page}?${link.query}`;
    }
    return null;
  }

  private async findPage(form: SharedLink['found'][number]['form'], value: string, url: string) {
    switch (form) {
      case 'meet':
        return `/overlays/meet-detail/by-ref/${value}`;
      case 'competition':
        return `/overlays/competitions/competition-detail/${value}`;
      case 'post':
        return `/overlays/content-detail/${value}`;
      case 'club':
        return this.findBySlug(value, 'group_id', '/overlays/clubs/');
      case 'player':
        return this.findBySlug(value, 'user_id', '/overlays/players/');
      case 'page':
        return this.isOwn(url) && this.services.navigation.router.isAddressable(value) ? value : null;
      case 'channel':
        return null;
    }
  }

  private async findBySlug(slug: string, key: 'group_id' | 'user_id', page: string): Promise<string | null> {
    const { isSuccess, body } = await this.api.getSlugReference(slug);
    return isSuccess && body?.[key] ? page + body[key] : null;
  }

  /** Whether a link leads to the app's own site. Others may use the same paths for something else. */
  isOwn(url: string): boolean {
    const host = hostOf(url);
    const own = [this.states.app.wwwRoot, Configuration.settings.WEB_BASE_URL];
    return host !== undefined && own.some((root) => hostOf(root) === host);
  }

  /** Shows a place in the maps app of the device, or in the web map when that one is wished. */
  onOpenMap(place: MapPlace, provider?: 'google_map'): void {
    openInMaps(place, provider).catch((error) => Logger.warn('MAPS', error));
  }
}
