import {
  ComponentType,
  type NavigableClass,
  NavigationPushTypes,
  Route,
  type RouteOptions,
} from '~/stores/navigation';

/** The parameter names of a pattern: "/a/:id(/:pane)" gives "id" | "pane". */
type ParameterOf<Pattern extends string> = Pattern extends `${infer Head}/${infer Rest}`
  ? ParameterOf<Head> | ParameterOf<Rest>
  : Pattern extends `${infer Segment}${'(' | ')'}`
    ? ParameterOf<Segment>
    : Pattern extends `:${infer Name}`
      ? Name
      : never;

/** The parameters that `Data` lacks or doesn't type as strings. The base class reads `tab` itself. */
type Undeclared<Name extends string, Data> = Name extends keyof Data
  ? NonNullable<Data[Name]> extends string
    ? never
    : Name
  : Exclude<Name, 'tab'>;

type Missing<Pattern extends string, Page extends NavigableClass> = Undeclared<
  ParameterOf<Pattern>,
  InstanceType<Page>['route']['data']
>;

/** Compiles only if the page's route data declares every parameter of the pattern as a string. */
type Loader<Pattern extends string, Page extends NavigableClass> = (() => Promise<{ default: Page }>) &
  ([Missing<Pattern, Page>] extends [never] ? unknown : { mustDeclareAsString: Missing<Pattern, Page> });

const row =
  (defaults: RouteOptions) =>
  <Pattern extends string, Page extends NavigableClass>(
    pattern: Pattern,
    load: Loader<Pattern, Page>,
    options?: RouteOptions,
  ) =>
    new Route(pattern, load, { ...defaults, ...options });

/** A tab's screen: built once, and opening it closes every overlay. */
export const screen = row({ componentType: ComponentType.Screen, addressable: true });

/** Pushed on top of the current page; closing it goes back. */
export const overlay = row({ pushType: NavigationPushTypes.ADDITION });

/** Replaces the stack, so there is no way back. */
export const page = row({ pushType: NavigationPushTypes.REPLACE_ALL });
