export { DashboardDAOException as Exception } from './DashboardDAOException'
