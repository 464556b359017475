export { TutorialFrame } from './TutorialFrame';
export { TutorialIntro } from './TutorialIntro';
export { TutorialPage } from './TutorialPage';
