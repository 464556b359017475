import type { NextMeetRecord, SlugRecord } from 'contract';
import { Configuration } from '~/common/configuration';
import { type APIResponse, path } from '~/common/http';
import { Logger } from '~/common/logging';
import { LocalsStorageKeys, Storage } from '~/common/storage';
import { getCurrentTimestamp } from '~/common/time';
import { urlDecoded, urlEncoded } from '~/common/utilities';
import { links } from '~/platform/links';
import { type MapPlace, openInMaps } from '~/platform/open-in-maps';
import { attachModel, BaseAPI, BaseService, type WithModel } from '../base';
import { hostOf, readLink, type SharedLink, unwrapLink } from './sharedLink';

class UrlAPI extends BaseAPI {
  getSlugReference(slug: string) {
    return this.gateway.send<SlugRecord>('GET', path`/slugs/${slug}`);
  }

  getNextMeet(scheduleId: string) {
    return this.gateway.sendWithToken<NextMeetRecord>('GET', path`/schedules/${scheduleId}/next`);
  }
}

const PAGE_OF_SLUG = {
  club: { key: 'group_id', page: '/overlays/clubs/' },
  player: { key: 'user_id', page: '/overlays/players/' },
} as const;

type NamedForm = keyof typeof PAGE_OF_SLUG | 'schedule';
const isNamed = (form: string): form is NamedForm => form in PAGE_OF_SLUG || form === 'schedule';

interface WaitingLink {
  url: string;
  until: number;
}

/** In seconds. Later, somebody else may be signing in, or nobody remembers the link. */
const LONGEST_WAIT = 86_400;

/** Opens shared links and map locations. */
export class AppUrlServices extends BaseService {
  readonly api = new UrlAPI();
  private stopListening?: () => void;
  private isLaunchLinkTaken = false;

  override async init(): Promise<void> {
    this.stopListening?.();
    this.stopListening = links.listen((url) => void this.onOpenURL({ url }));
  }

  /** Resolves to whether the link opened a page. While signed out it waits for the sign-in. */
  async onOpenURL({ url }: { url?: string | null }): Promise<boolean> {
    if (!url) return false;
    if (!this.states.auth.isLoggedIn) this.keepShared(url);
    else if (!this.states.navigation.screens.length) this.keep(url);
    else {
      this.services.app.ui.withdrawQuestion();
      return this.open(url);
    }
    return false;
  }

  /** Stored, because the browser or the phone may restart the app during a sign-up. */
  private keep(url: string): void {
    const waiting: WaitingLink = { url, until: getCurrentTimestamp() + LONGEST_WAIT };
    Storage.locals.put(LocalsStorageKeys.WaitingLink, waiting);
  }

  private get waiting(): string | null {
    const waiting = Storage.locals.peek<WaitingLink>(LocalsStorageKeys.WaitingLink);
    return waiting && waiting.until > getCurrentTimestamp() ? waiting.url : null;
  }

  /** The link that launched the app, once. */
  private async takeLaunchLink(): Promise<string | null> {
    if (this.isLaunchLinkTaken) return null;
    this.isLaunchLinkTaken = true;
    return links.launch().catch(() => null);
  }

  /** Keeps the link that launched the app until the user has signed up. */
  async keepLaunchLink(): Promise<void> {
    const url = await this.takeLaunchLink();
    if (url) this.keepShared(url);
  }

  private keepShared(url: string): void {
    const { found } = readLink(unwrapLink(url));
    // After a reload it is the address of the open page, and after a sign-in with Facebook the answer to that. Neither
    // must replace the shared link.
    const isShared = found.some(({ form }) => form !== 'page');
    if (isShared || (found.length && !this.waiting)) this.keep(url);
  }

  /** Opens the link that arrived before the first screen was open, or whose page the server has not answered. */
  async openWaitingLink(): Promise<void> {
    await this.keepLaunchLink();
    const link = this.waiting;
    Storage.locals.remove(LocalsStorageKeys.WaitingLink);
    if (link) await this.open(link);
  }

  /**
   * For the first request of a page that a private link has opened. The browser's address is without the token, so a
   * reload needs the link until the server has answered. From then on the server knows who came by it.
   */
  async keepUntilAnswered<Response extends APIResponse>(
    uri: string,
    token: string,
    request: Promise<Response>,
  ): Promise<Response> {
    this.keep(`${Configuration.settings.WEB_BASE_URL}${uri}?at=${urlEncoded(token)}`);
    return this.forgetOnceAnswered(await request);
  }

  private forgetOnceAnswered<Response extends APIResponse>(response: Response): Response {
    if (!response.isWorthRetrying) Storage.locals.remove(LocalsStorageKeys.WaitingLink);
    return response;
  }

  /** Opens a link within the app. False if it matches no page. */
  async open(url: string): Promise<boolean> {
    const { app, channels, navigation } = this.services;
    try {
      app.debug.log(`ORIGINAL URL: ${url}`);
      const link = unwrapLink(url);
      app.debug.log(`PARSED URL: ${link}`);
      const { found, query } = readLink(link);
      const channel = found.find(({ form }) => form === 'channel');
      const named = found.find(({ form }) => isNamed(form));
      const route = await this.getRoute(link);
      if (route) {
        await navigation.popByUrlFragment(route.split('?')[0]!);
        await navigation.post(route);
      } else if (channel) await channels.navigate(channel.value);
      else if (named) {
        this.keep(url);
        // Its page says what is wrong, and tries again.
        await navigation.post(`/overlays/shared-link/${named.form}/${named.value}`, { query });
      }
      return Boolean(route ?? channel ?? named);
    } catch (error) {
      Logger.warn('LINK', error);
      return false;
    }
  }

  /** The route for a link. Chats have no route of their own; `open` finds their page. */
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
      case 'player':
      case 'schedule':
        return (await this.findNamed(form, urlDecoded(value))).model ?? null;
      case 'page':
        return this.isOwn(url) && this.services.navigation.router.isAddressable(value) ? value : null;
      case 'channel':
        return null;
    }
  }

  /** The route of a club's or player's page, or of a schedule's next meet. */
  async findNamed(form: NamedForm, slug: string): Promise<WithModel<string>> {
    if (form === 'schedule') {
      const next = this.forgetOnceAnswered(await this.api.getNextMeet(slug));
      const route = next.body?.link && (await this.getRoute(next.body.link));
      return attachModel(next, () => route?.split('?')[0]);
    }
    const { key, page } = PAGE_OF_SLUG[form];
    const response = this.forgetOnceAnswered(await this.api.getSlugReference(slug));
    return attachModel(response, (body) => (body?.[key] ? page + body[key] : undefined));
  }

  /** Whether a link points to the app's own site. Other sites may use the same paths. */
  isOwn(url: string): boolean {
    const host = hostOf(url);
    const own = [this.states.app.wwwRoot, Configuration.settings.WEB_BASE_URL];
    return host !== undefined && own.some((root) => hostOf(root) === host);
  }

  /** Shows a place in the device's maps app, or in the web map if `provider` asks for it. */
  onOpenMap(place: MapPlace, provider?: 'google_map'): void {
    openInMaps(place, provider).catch((error) => Logger.warn('MAPS', error));
  }
}
