/** Something that the operator must put right. `main.ts` prints the message without a stack. */
export class StartupError extends Error {}
