import { MEET_PARTICIPANT_TEAMS, MeetMatchGeneratorScheme } from '../meets.ts';

const { LadderRun, PresetTeams, RotatingPartners, Singles } = MeetMatchGeneratorScheme;

interface Size {
  least: number;
  most: number;
}

/** How many players matches can be generated for; for preset teams, how many teams. */
export const GENERATOR_SIZES: Readonly<Record<MeetMatchGeneratorScheme, Size>> = {
  [RotatingPartners]: { least: 4, most: 32 },
  [PresetTeams]: { least: 2, most: MEET_PARTICIPANT_TEAMS.length },
  // All meet each other, so more would make thousands of matches.
  [Singles]: { least: 2, most: 64 },
  [LadderRun]: { least: 4, most: Infinity },
};
