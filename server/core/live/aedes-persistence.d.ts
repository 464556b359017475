// The package ships types for this module, but under a different path.
declare module 'aedes-persistence/asyncPersistence.js' {
  export { default } from 'aedes-persistence/types/asyncPersistence.js';
}
