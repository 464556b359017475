/*
 * Sends campaigns for the viewer's active community, records each viewer's openings, and renders
 * the pictures that the records refer to. Both campaign routes build their answer with the same
 * function, which joins a stored campaign with the viewer's own opening document. An asset's key
 * contains its id, by which the picture route finds the poster to draw.
 */
import type { AdCampaignRecord, Id } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { notFound } from '../core/http/errors.ts';
import { later, picture } from '../core/http/reply.ts';
import type { Routes } from '../core/http/routes.ts';
import { drawPoster } from './posters.ts';
import { campaigns, openings, type Campaign } from './stored.ts';

/** How long ended campaigns are still sent, since the app never expires a cached one by itself. */
const SENT_AFTER_END = 90 * 86400;
const LONGEST_CONTEXT = 50;

const openingId = ({ id }: Campaign, userId: Id) => `${id} ${userId}`;

function campaignRecord(campaign: Campaign, userId: Id): AdCampaignRecord {
  const { id, name, vendor, capture_url, ends } = campaign;
  // An ended campaign keeps its record but loses its assets. One that ends exactly now already
  // counts as ended.
  const assets = ends <= clock.now() ? [] : campaign.assets;
  return {
    id,
    name,
    vendor,
    capture_url,
    last_seen: openings.get(openingId(campaign, userId))?.last_seen ?? null,
    assets: assets.map(({ poster: _poster, ...asset }) => ({
      ...asset,
      campaign_id: id,
      key: `${asset.id}.jpg`,
    })),
  };
}

function campaignsFor({ viewer }: Call): { ads: AdCampaignRecord[] } {
  const home = viewer.active_community_id;
  // The query reaches back 90 days past the end; a viewer without an active community gets an
  // empty list.
  const shown = campaigns
    .where({ ends: { min: clock.now() - SENT_AFTER_END } }, { order: 'ends' })
    .filter(
      ({ community_ids, starts }) => home != null && community_ids.includes(home) && starts <= clock.now(),
    );
  return { ads: shown.map((campaign) => campaignRecord(campaign, viewer.id)) };
}

function openCampaign(call: Call): AdCampaignRecord {
  const { viewer, input } = call;
  const campaign = campaigns.get(call.param('id'));
  if (!campaign) throw notFound();
  const id = openingId(campaign, viewer.id);
  // `||` also turns an empty context into 'elsewhere', and the cut bounds the keys of opened_from.
  const from = input.text('context')?.slice(0, LONGEST_CONTEXT) || 'elsewhere';
  // Carries the earlier counts over: a second open from 'elsewhere' makes 1 into 2.
  const before = openings.get(id)?.opened_from ?? {};
  openings.add({
    id,
    campaign_id: campaign.id,
    last_seen: clock.now(),
    opened_from: { ...before, [from]: (before[from] ?? 0) + 1 },
  });
  return campaignRecord(campaign, viewer.id);
}

export function adsRoutes(on: Routes): void {
  on.get('/ads', campaignsFor);
  on.get('/ads/:id', openCampaign);

  on.web.get('/pictures/:key', (call) => {
    const id = call.param('key').replace(/\.jpg$/, '');
    const asset = campaigns
      .where({})
      .flatMap(({ assets }) => assets)
      .find((each) => each.id === id);
    if (!asset) throw notFound();
    return later(async () => picture(await drawPoster(asset.type, asset.poster), 'image/jpeg'));
  });
}
