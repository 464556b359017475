export { accountOf, createAccount, forgetDevice } from './accounts.ts';
export { accountErased, FORMER_PLAYER } from './erasure.ts';
export * from './hooks.ts';
export { permissionsChanged, saveCommunities, saveSports, statusChanged } from './changes.ts';
export { usersRoutes } from './routes.ts';
export { checkedEmail, checkedLocale, checkedPassword, isGone } from './rules.ts';
