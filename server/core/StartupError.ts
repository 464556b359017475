/** A configuration problem that the operator must fix. `main.ts` prints the message without a stack trace. */
export class StartupError extends Error {}
