/** Whether the graphs of exercise show the goal; then they leave out the time of warming up. */
export class ActivityDisplaySettingModel {
  constructor(private canDisplayExerciseGoal: boolean) {}

  switchDisplayExerciseGoal(): void {
    this.canDisplayExerciseGoal = !this.canDisplayExerciseGoal
  }

  getDisplayExerciseGoal(): boolean {
    return this.canDisplayExerciseGoal
  }
}
