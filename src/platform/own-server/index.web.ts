/** The back end serves the page itself, so it stands at the page's own address. Unit tests have no page. */
export const ownServer = window.location?.origin ?? 'http://localhost:8080';
