/*
 * Loads a club by id together with its users, tags and counts, passing `at` on.
 */
import { DenormalizedGroupScope } from 'contract';
import stores from '~/stores';
import { ClubPage } from '../ClubPage';

const { Counts, Tags, Users } = DenormalizedGroupScope;

export const loadClubMembers = ({ id, at }: ClubPage) =>
  stores.services.groups.group.loadGroupById(id, [Users, Tags, Counts], at);
