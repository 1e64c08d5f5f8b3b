export { isMobileLayout } from '../ui/isMobileLayout';
