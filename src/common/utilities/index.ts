export * from './addresses';
export { Burst } from './Burst';
export { generateTimeUUID, generateUUID, generateZumaroIdStr } from './identifiers';
export * from './numbers';
export * from './text';

export const timeout = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
