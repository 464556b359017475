import { CommunitiesCatalogue } from 'contract';
import { isLookedFor } from './communityNames';

test.each([
  ['hà nội', 'Hanoi, Vietnam'],
  ['Sài Gòn', 'Ho Chi Minh City, Vietnam'],
  ['hcm', 'Ho Chi Minh City, Vietnam'],
  ['TP.HCM', 'Ho Chi Minh City, Vietnam'],
  ['da nang', 'Da Nang, Vietnam'],
  ['Thành phố Hồ Chí Minh', 'Ho Chi Minh City, Vietnam'],
  ['los ang', 'Los Angeles, USA'],
])('"%s" finds %s', (typed, name) => {
  const found = CommunitiesCatalogue.communities.filter((community) => isLookedFor(community, typed));
  expect(found.map((community) => community.name)).toEqual([name]);
});
