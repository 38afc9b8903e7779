/**
 * Tells which meal it was; the numbers have gaps and aren't positions.
 */
export enum MealType {
  BREAKFAST = 10,
  LUNCH = 20,
  DINNER = 30,
  OTHER = 90,
  ALCOHOL = 95,
}
