import { configure } from 'mobx';
import { APIGateway, APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import type { PromptOptions } from '~/stores/app/widgets';
import { StoresServices } from '~/stores/StoresServices';
import { StoresStates } from '~/stores/StoresStates';

export const ME = 7;

export interface Sent {
  call: string;
  body: any;
}
type Answer = [status: number, body?: unknown, next?: number];

/** The app's stores and services for one tennis player, with a stub server whose responses the test sets. */
export function openApp() {
  configure({ enforceActions: 'never' });
  i18n.init('en');
  const states = new StoresStates();
  const services = new StoresServices(states);
  Object.assign(states.user, { userId: ME, sportsLevelsIds: [2103], gender: 'M', ageGroup: 'A' });

  const sent: Sent[] = [];
  const shownMessages: string[] = [];
  const pages: { uri: string; data: any; callback: any }[] = [];
  let prompt: PromptOptions | undefined;
  let answer: (call: string, body: any) => Answer | Promise<Answer> = () => [200, null];

  jest.spyOn(APIGateway, 'sendWithToken').mockImplementation(async (method, path, body: any) => {
    const call = `${method} ${path}`;
    sent.push({ call, body });
    const [status, reply, next] = await answer(call, body);
    return new APIResponse({ method, url: path, headers: {} }, status, reply ?? null, false, next);
  });
  const { navigation } = services;
  jest.spyOn(navigation, 'post').mockImplementation(async (uri, data, callback) => {
    pages.push({ uri, data, callback });
  });
  services.app.ui.setIndicatorRef({ alertMessage: (text) => shownMessages.push(text), onRemove() {} });
  services.app.ui.setPromptRef({
    show(options) {
      prompt = options;
      shownMessages.push(options.body ?? options.title ?? '');
    },
  });

  return {
    states,
    services,
    /** The requests so far. */
    sent,
    /** The messages and prompts shown to the user. */
    shownMessages,
    /** The pages that were opened. */
    pages,
    answers(next: typeof answer) {
      answer = next;
    },
    /** Presses a button of the open prompt. */
    press(key: string) {
      prompt?.buttons?.find((button) => button.key === key)?.action?.();
    },
  };
}

export type App = ReturnType<typeof openApp>;
