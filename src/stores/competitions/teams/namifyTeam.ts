import i18n from '~/common/i18n';

/** The name of a preset team of meets: "white_team" is "White". */
export function namifyTeam(key?: string | null): string {
  return key ? i18n.s(`teams:${/^(.*)_team/.exec(key)?.[1] ?? key}`) : i18n.s('teams:team');
}
