/** The back end serves the page itself, so it stands at the page's own address. */
export const ownServer = window.location.origin;
