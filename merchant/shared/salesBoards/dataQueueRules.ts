import type { DataQueue, DataQueueAssignment } from '../../api/sales/dataQueues';
import type { BoardModule } from '../../api/sales/statusDefinitions';
import type { SalesEmployee } from '../../api/sales/upsellStatus';

/** The user id of the assignee, by queue code. */
export type QueueHolders = ReadonlyMap<string, number>;

export const queueHolders = (assignments: readonly DataQueueAssignment[]): QueueHolders =>
  new Map(
    assignments
      .filter(({ active }) => active)
      .map(({ data_queue_code, user_id }) => [data_queue_code, Number(user_id)]),
  );

interface Viewer {
  userId: number | undefined;
  /** True for users who assign contacts: they see the queues of all employees. */
  seesAll: boolean;
}

/** The queues that have a tab. On the upselling board, these are only the assigned ones. */
export const queuesWithTab = (
  module: BoardModule,
  queues: readonly DataQueue[],
  holders: QueueHolders,
  { userId, seesAll }: Viewer,
): DataQueue[] =>
  queues.filter(({ code, active }) => {
    const holder = holders.get(code);
    const isInUse = module === 'upselling' ? holder !== undefined : active;
    return isInUse && (seesAll || holder === Number(userId));
  });

export interface EmployeeOption {
  value: string;
  label: string;
}

/**
 * The options of a select for employees. With `holders`, each shows the number of queues that are already assigned.
 */
export const employeeOptions = (
  employees: readonly SalesEmployee[],
  holders?: QueueHolders,
): EmployeeOption[] =>
  employees.map(({ id, full_name, active }) => {
    const queues = [...(holders?.values() ?? [])].filter((holder) => holder === id).length;
    const parts = [full_name || String(id), queues > 0 && `(${queues})`, !active && '(inactive)'];
    return { value: String(id), label: parts.filter(Boolean).join(' ') };
  });
