/** Lists change the DOM on every frame while they scroll. */
const THROTTLE = 100;

/** A tab's name or an overlay's heading. An overlay without a heading keeps the title of the page beneath it. */
function pageTitle(): string | undefined {
  const pages = [...document.querySelectorAll<HTMLElement>('[data-page]')];
  for (const page of pages.reverse()) {
    const tabName = page.dataset.page;
    if (tabName && page.inert) continue;
    const title = tabName || (page.querySelector('h1') ?? page.querySelector('h2'))?.textContent?.trim();
    if (title) return title;
  }
  return undefined;
}

/** Reads the title from the rendered page, so that no page has to declare it and a title that loads late shows too. */
export function syncWindowTitle(): () => void {
  const appName = document.title;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const update = () => {
    timer = undefined;
    const page = pageTitle();
    const title = page && page !== appName ? `${page} · ${appName}` : appName;
    if (document.title !== title) document.title = title;
  };
  const observer = new MutationObserver(() => (timer ??= setTimeout(update, THROTTLE)));
  observer.observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ['inert', 'data-page'],
  });
  update();
  return () => {
    observer.disconnect();
    clearTimeout(timer);
    document.title = appName;
  };
}
