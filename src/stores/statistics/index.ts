export { StatisticsServices } from './StatisticsServices';
