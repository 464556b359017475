/** The texts of one language by namespace and key, written by `tools/splitTexts.cjs`. */
declare module 'texts-of/*' {
  const namespaces: Record<string, Record<string, string>>;
  export default namespaces;
}
