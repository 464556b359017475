export { Crashes } from './Crashes';
export type { CrashService, CrashUser } from './CrashService';
export { type CrashContext, generateCrashReport } from './report';
