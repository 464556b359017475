/** The back end serves the page, so it has the page's origin. Unit tests have no `location`. */
export const ownServer = window.location?.origin ?? 'http://localhost:8080';
