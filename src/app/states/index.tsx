export { StateScenarioIndexScreen as default } from '@/features/states/StateScenarioIndexScreen';
