export { AuthDeeplinkResultsType as LinkApplicationSettingsResultsType } from './AuthDeeplinkResultsType'
