import type { Readers } from './input.ts';

/** Every setting of `T`: its value in a new object, which may depend on `From`, and how it is read from a request. */
export type Settings<T, From = void> = {
  [K in keyof T]-?: { initial: T[K] | ((from: From) => T[K]); read: Readers<T>[K] };
};

type Entry = Settings<Record<string, unknown>, unknown>[string];

const mapped = <T extends object>(settings: object, map: (entry: Entry) => unknown) =>
  Object.fromEntries(Object.entries(settings).map(([key, entry]) => [key, map(entry)])) as T;

export const readersOf = <T extends object, From>(settings: Settings<T, From>) =>
  mapped<Readers<T>>(settings, ({ read }) => read);

export const initialValues = <T extends object, From>(settings: Settings<T, From>, from: From) =>
  mapped<T>(settings, ({ initial }) => (typeof initial === 'function' ? initial(from) : initial));
