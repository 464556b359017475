import { CommunitiesCatalogue, type Community, Language, VIETNAMESE_REGIONS } from 'contract';
import i18n from '../i18n';

/** Its name follows the app's language. */
function localized(community: Community): Community {
  const { name, subname, vietnamese } = community;
  if (!vietnamese) return community;
  const inLanguage = () => (i18n.language === Language.Vietnamese ? vietnamese : { name, subname });
  return {
    ...community,
    get name() {
      return inLanguage().name;
    },
    get subname() {
      return inLanguage().subname;
    },
  };
}

const communities = CommunitiesCatalogue.communities.map(localized);

/** The cities and regions that players, clubs, meets and competitions belong to. */
export const CommunitiesStorage = {
  communities,
  index: Object.fromEntries(communities.map((community) => [community.id, community])),

  getAll: () => communities,

  getById: (id: number): Community | undefined => CommunitiesStorage.index[id],

  /** In the app's language. Requests and stored filters use the English name. */
  regionName: (region: string): string =>
    (i18n.language === Language.Vietnamese && VIETNAMESE_REGIONS[region]) || region,
};
