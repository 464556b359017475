import type { RuleTester } from 'oxlint/plugins-dev';

/** oxlint exports the type of a rule only through its tester. */
export type Rule = Parameters<RuleTester['run']>[1];

type Visitor = ReturnType<NonNullable<Rule['create']>>;

export type Node = Parameters<NonNullable<Visitor[string]>>[0];
