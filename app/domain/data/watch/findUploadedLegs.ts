import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { Promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

/**
 * The legs of a session that the web has just taken, as they are to be kept on the phone. They got ids of their own there,
 * in the same order.
 */
export async function findUploadedLegs(
  web: Promised<WebManagerServiceImplement>,
  database: Promised<DatastoreComponentServiceImplement>,
  userId: string,
  { multiSportsId, id }: MultiSportsInformationData,
): Promise<WorkoutInformationData[]> {
  const [session] = await web.getMultiSportsWorkouts(userId, { ids: [id!] })
  const sent = session?.sportsInformation ?? []
  const rows = await database.getMultiSportsChildWorkoutInfoList(multiSportsId!)
  const legs: WorkoutInformationData[] = []
  for (const [at, { workoutId }] of rows.slice(0, sent.length).entries()) {
    const leg = await database.getWorkoutInfoWithWorkoutId(workoutId!)
    if (leg) legs.push(Object.assign(leg, { id: sent[at].id, updateStatus: UpdateStatus.SYNCED }))
  }
  return legs
}
