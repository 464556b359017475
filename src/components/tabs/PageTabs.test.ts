import { observable } from 'mobx';
import { BaseScreen } from '~/components/base';
import stores from '~/stores';
import { PageTabs } from './PageTabs';

const routeTo = (tab?: string) => ({ key: '', uri: '', data: { tab }, isRoot: false, isModal: false });

function open(tab?: string) {
  const data = observable({ keys: ['about', 'members', 'chat'], initial: 'members' });
  const page = new BaseScreen({}, routeTo(tab));
  const tabs = new PageTabs(page, { keys: () => data.keys, title: String, initial: () => data.initial });
  return { data, page, tabs };
}

test('the route selects a tab, also on a screen that is already open', async () => {
  expect(open('nonsense').tabs.active).toBe('about');
  const { page, tabs } = open('chat');
  await page.onNavigate(routeTo());
  expect(tabs.active).toBe('chat');
  await page.onNavigate(routeTo('about'));
  expect(tabs.active).toBe('about');
});

test('the initial tab follows the data only until the first visit', () => {
  const { data, tabs } = open();
  data.initial = 'chat';
  tabs.visit();
  data.initial = 'about';
  expect(tabs.active).toBe('chat');
});

test('a pane loads when it is selected and when the page is on top again, never while hidden', () => {
  const { tabs } = open();
  const load = jest.fn();
  tabs.onVisit('chat', load);
  tabs.visit();
  expect(load).not.toHaveBeenCalled();
  tabs.select('chat');
  tabs.visit();
  expect(load).toHaveBeenCalledTimes(2);
});

test("a screen's tab is visible only while that screen is on top", () => {
  const { page, tabs } = open('chat');
  const { navigation } = stores.states;
  navigation.screens = [page];
  expect(tabs.isOnShow('chat')).toBe(true);
  navigation.screens = [page, open().page];
  expect(tabs.isOnShow('chat')).toBe(false);
});
