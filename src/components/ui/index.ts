export * from './CommonUI';
