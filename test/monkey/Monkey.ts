import { join } from 'node:path';
import type { Page } from '@playwright/test';
import type { Stores } from '~/stores';
import { as, type BackEnd, PASSWORD } from '../browser';
import { seeded } from '../fuzz';
import { tables } from '../sweep/index';
import { type DemoUser, findVisit } from '../sweep/Row';
import { SweptApp } from '../SweptApp';
import { FaultDetector } from './FaultDetector';
import { BAD_CONDITIONS, type Condition, FlakyNetwork } from './FlakyNetwork';
import { inputsFor } from './inputs';
import { type Control, installProbe, type Probe, type Query, type Snapshot } from './probe';

declare const stores: Stores;
declare const probe: Probe;

/** After so many steps the monkey closes everything, and starts again from a row of the page sweep. */
const ROUND = 20;
/** Steps on one route, after which it ends rounds early: profiles and clubs are linked from everywhere. */
const WELL_EXPLORED = 12;
const TAPS_TO_LEAVE = 40;
/** Above the highest sheet, and below the banner that says that the device is offline. */
const BACKDROP = { name: 'the backdrop', x: 195, y: 34 };
/** The app shows these by itself, in place of everything else. */
const NO_START = /splash-loading|upgrade-app|maintenance|\/auth\/|\/onboard\//;
const ROWS = Object.values(tables)
  .flat()
  .filter(({ route }) => !NO_START.test(route));
const PICTURE = join(__dirname, '..', '..', 'assets', 'brand', 'app-icon.png');

export interface Run {
  account: DemoUser;
  seed: number;
  steps: number;
  hasNetworkFaults: boolean;
}

/** Taps and types at random, and throws at the first fault. */
export class Monkey {
  readonly log: string[] = [];
  /** The routes reached, and how many steps each got. */
  readonly routes = new Map<string, number>();
  steps = 0;
  private readonly uses: Query['uses'] = {};
  private readonly app: SweptApp;
  private readonly detector: FaultDetector;
  private readonly network: FlakyNetwork;
  private random = seeded(0);

  constructor(
    private readonly page: Page,
    private readonly backEnd: BackEnd,
    private readonly run: Run,
  ) {
    this.app = new SweptApp(page);
    this.detector = new FaultDetector(page);
    this.network = new FlakyNetwork(page.context(), backEnd);
    page.setDefaultTimeout(60_000);
    page.on('filechooser', (chooser) => chooser.setFiles(PICTURE).catch(() => {}));
  }

  async play(): Promise<void> {
    await this.app.installHook();
    await this.page.addInitScript(installProbe);
    await this.app.load();
    const { account, seed, steps } = this.run;
    const ownSeed = [...account].reduce((sum, letter) => sum * 31 + letter.charCodeAt(0), seed);
    for (let round = 0; this.steps < steps; round++) {
      // Each round has its own random sequence, so that a replay that diverged through timing recovers at the
      // next one.
      this.random = seeded(ownSeed * 1000 + round);
      await this.startRound();
      for (let left = ROUND; left > 0 && this.steps < steps; this.steps++) {
        const route = await this.step();
        const count = (this.routes.get(route) ?? 0) + 1;
        this.routes.set(route, count);
        left -= count > WELL_EXPLORED ? 4 : 1;
      }
      await this.leaveOverlays();
    }
  }

  private async startRound(): Promise<void> {
    await this.setNetwork('fine');
    await this.signIn();
    const mayOpenHome = await this.page.evaluate(() => stores.services.app.mayOpenHome);
    if (!mayOpenHome) return;
    // Another account's row is fair only where a link could lead to it.
    const isAddressable = await this.page.evaluate(
      (routes) => routes.map((route) => stores.services.navigation.router.isAddressable(route)),
      ROWS.map(({ route }) => route.replaceAll(/\(.*?\)/g, '').replaceAll(/:\w+/g, '1')),
    );
    const own = ROWS.filter(({ user }) => user === this.run.account);
    const rows = [...own, ...ROWS.filter((_, index) => isAddressable[index])];
    const choices = [this.random() < 0.6 ? own : [], rows].map((some) =>
      some.filter(({ route }) => !this.routes.has(route)),
    );
    const row = this.pick(choices.find(({ length }) => length) ?? rows);
    try {
      const visit = await findVisit(row, (who) => as(this.backEnd, who));
      this.log.push(`open ${visit.uri}`);
      await this.app.open({ ...row, taps: [] }, visit);
    } catch {
      // Earlier steps may have renamed or deleted what the row looks for.
      this.log.push(`could not open ${row.route}`);
    }
  }

  /** Also after the monkey has logged out. If it has deleted the account, it goes on signed out. */
  private async signIn(): Promise<void> {
    await this.page.waitForFunction(() => !/^$|splash/.test(stores.states.navigation.activeUri ?? ''));
    await this.page.evaluate(
      async ([email, password]) => {
        if (!stores.states.auth.isLoggedIn) await stores.services.auth.loginWithEmail(email, password);
      },
      [`${this.run.account}@demo.test`, PASSWORD] as const,
    );
    await this.look();
  }

  /** Resolves to the route that it acted on. */
  private async step(): Promise<string> {
    // Generated up front, so that every step consumes the same count of random numbers.
    const [weather, action, value] = [this.random(), this.random(), this.random()];
    const condition = this.pick(BAD_CONDITIONS);
    if (this.run.hasNetworkFaults && weather < 0.25)
      await this.setNetwork(this.network.condition === 'fine' ? condition : 'fine');

    const { route, control } = await this.look();
    await this.act(route, control, action, value);
    return route;
  }

  private async act(
    route: string,
    control: Control | undefined,
    action: number,
    value: number,
  ): Promise<void> {
    if (!control || action < 0.03) {
      this.log.push(`${route}: Escape`);
      return this.page.keyboard.press('Escape');
    }
    this.uses[control.key] = (this.uses[control.key] ?? 0) + 1;
    if (control.field) return this.type(route, control, value, action > 0.7);
    if (action < 0.95) return this.tap(route, control);
    this.log.push(`${route}: long-press "${control.name}"`);
    await this.page.mouse.click(control.x, control.y, { delay: 600 });
  }

  private async tap(route: string, { name, x, y }: Pick<Control, 'name' | 'x' | 'y'>): Promise<void> {
    this.log.push(`${route}: tap "${name}"`);
    await this.page.touchscreen.tap(x, y);
  }

  private async type(route: string, control: Control, luck: number, submits: boolean): Promise<void> {
    const text = this.pick(inputsFor(control.field!), luck);
    await this.tap(route, control);
    this.log.push(`${route}: type ${JSON.stringify(text.slice(0, 40))}${submits ? ', Enter' : ''}`);
    await this.page.keyboard.press('ControlOrMeta+a');
    await (text ? this.page.keyboard.insertText(text) : this.page.keyboard.press('Backspace'));
    if (submits) await this.page.keyboard.press('Enter');
  }

  /** By taps alone, since an iPhone has neither a back key nor Escape. */
  private async leaveOverlays(): Promise<void> {
    const uses: Query['uses'] = {};
    for (let taps = 0, lowest = Infinity; ; taps++) {
      const { route, depth, control } = await this.look({ uses, prefersExits: true, patience: 10_000 });
      if (!depth) return;
      if (depth < lowest) [lowest, taps] = [depth, 0];
      if (taps === TAPS_TO_LEAVE) throw new Error(`${route} cannot be left by taps`);
      if (control && (control.isExit || taps % 2)) {
        uses[control.key] = (uses[control.key] ?? 0) + (taps ? 1 : 0);
        await this.tap(route, control);
      } else await this.tap(route, BACKDROP);
      // A control ignores a second press within a second.
      if (taps > 4) await this.page.waitForTimeout(250);
    }
  }

  private async look(options: Partial<Query> = {}): Promise<Snapshot> {
    // On a slow network the point is to tap while requests are under way.
    const patience = this.network.condition === 'slow' ? 0 : 10_000;
    const query = { salt: Math.floor(this.random() * 2 ** 31), patience, uses: this.uses, ...options };
    const ask = () => this.page.evaluate((sent) => probe(sent), query);
    const snapshot = await ask().catch(async () => {
      // The app restarts itself, as for another language, or a link has led out of it.
      this.log.push('reload');
      await this.setNetwork('fine');
      await this.page.waitForLoadState();
      await this.app.load();
      return ask();
    });
    if (!this.routes.has(snapshot.route)) this.routes.set(snapshot.route, 0);
    this.detector.checkText(snapshot.text);
    if (this.detector.faults.size) throw new Error([...this.detector.faults].join('\n'));
    return snapshot;
  }

  private async setNetwork(condition: Condition): Promise<void> {
    if (condition !== this.network.condition) this.log.push(`network: ${condition}`);
    await this.network.set(condition);
  }

  private pick<T>(all: readonly T[], luck = this.random()): T {
    return all[Math.floor(luck * all.length)]!;
  }
}
