export { LoaderPage } from './LoaderPage';
export { LoaderPane } from './LoaderPane';
export { useLoader } from './useLoader';
export { LoadingRows } from './LoadingRows';
export { LoadingPage } from './LoadingPage';
