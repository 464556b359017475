import { act, cleanup, fireEvent, screen } from '@testing-library/react-native';
import { APIGateway } from '~/common/http';
import { PostDraft } from '~/overlays/feed/editor/PostDraft';
import { createTarget } from '~/overlays/invite/targets';
import stores from '~/stores';
import { as } from './pages';

interface Choice {
  text: string;
  press(): unknown;
}

const pause = (milliseconds: number) => new Promise<void>((go) => setTimeout(go, milliseconds));
/** How long nothing may be sent until an action counts as finished. */
const QUIET = 100;

type TestElement = ReturnType<typeof screen.getByRole>;

const textOf = (element: TestElement | string): string =>
  typeof element === 'string'
    ? element
    : element.children.map((child) => textOf(child as TestElement)).join('');

/** What the pages behind the buttons send. Other pages are not followed. */
const PAGES: [route: RegExp, send: (route: RegExpExecArray, data?: any) => Promise<unknown>][] = [
  [
    /^\/overlays\/invite-friends\/([\w-]+)\/(.+)/,
    async ([, context, id], data) => {
      const target = createTarget(context!, id!, data?.teamId)!;
      await target.submit({ ...target.initialPicks, userIds: [(await as('noah')).id] });
    },
  ],
  [
    /^\/overlays\/content-editor$/,
    (_, data) => Object.assign(new PostDraft(data), { title: 'Who plays on Sunday?' }).submit(),
  ],
];

interface Offer {
  /** Each action, with the dialogs and sheets on the way: "Cancel meet > Cancel meet". */
  offered: string[];
  /** What the server refused: "Cancel meet > Cancel meet: PUT /meets/5/cancellation 403". */
  refused: string[];
}

/**
 * Carries out everything that a menu or a view offers, and lists what the server refused. `open` sets up a new
 * situation and opens the menu or renders the view. It runs again for each action, because one may rule out the next.
 * Of the pages that an action opens, it sends what `PAGES` says.
 */
export async function tryOffered(open: () => Promise<unknown>): Promise<Offer> {
  const { app, navigation } = stores.services;
  const [offered, refused]: [string[], string[]] = [[], []];
  let dialog: Choice[] | undefined;
  const show = (choices: readonly { text?: string; action?: () => unknown }[] = []) =>
    (dialog = choices.flatMap(({ text, action }) => (text && action ? { text, press: () => action() } : [])));
  app.ui.setPromptRef({ show: ({ buttons }) => show(buttons) });
  app.ui.setActionSheetRef({ show: ({ options }) => show(options) });

  let path: readonly string[] = [];
  let [pending, lastChange] = [0, 0];
  const send = APIGateway.sendWithToken.bind(APIGateway);
  const spies = [
    jest.spyOn(navigation, 'post').mockImplementation(async (uri, data) => {
      pending += 1;
      for (const [route, sendFrom] of PAGES) {
        const found = route.exec(uri);
        if (found) await sendFrom(found, data);
      }
      pending -= 1;
      lastChange = Date.now();
    }),
    jest.spyOn(APIGateway, 'sendWithToken').mockImplementation(async (method, url, ...others) => {
      pending += 1;
      const response = await send(method, url, ...others);
      pending -= 1;
      lastChange = Date.now();
      if (method !== 'GET' && response.status >= 400)
        refused.push(`${path.join(' > ')}: ${method} ${url} ${response.status}`);
      return response as never;
    }),
  ];
  const settle = async () => {
    lastChange = Date.now();
    while (pending || Date.now() - lastChange < QUIET) await act(() => pause(20));
  };

  /** Those of the dialog in front, else the buttons of the view. */
  const choices = (): Choice[] =>
    dialog ??
    screen.queryAllByRole('button').map((button) => ({
      text: button.props.accessibilityLabel ?? textOf(button),
      press: () => fireEvent.press(button),
    }));

  async function explore(actions: readonly string[]): Promise<void> {
    dialog = undefined;
    path = [];
    await cleanup();
    await open();
    await settle();
    for (const text of actions) {
      const choice = choices().find((each) => each.text === text);
      dialog = undefined;
      path = [...path, text];
      await act(async () => void choice?.press());
      await settle();
    }
    if (actions.length && !dialog) return void offered.push(actions.join(' > '));
    for (const { text } of choices()) await explore([...actions, text]);
  }
  await explore([]).finally(() => spies.forEach((spy) => spy.mockRestore()));
  return { offered, refused };
}
