/** The clients of the web service: workouts and settings, and what concerns body and health. */
export * from './deviceClients'
export * from './pulseClients'
export * from './settingsClients'
export * from './wellnessClients'
export * from './workoutClients'
