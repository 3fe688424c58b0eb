import type { DataQueue, DataQueueAssignment } from '../../api/sales/dataQueues';
import type { BoardModule } from '../../api/sales/statusDefinitions';
import type { SalesEmployee } from '../../api/sales/upsellStatus';

/** By queue: the id of whoever works it. */
export type QueueHolders = ReadonlyMap<string, number>;

export const queueHolders = (assignments: readonly DataQueueAssignment[]): QueueHolders =>
  new Map(
    assignments
      .filter(({ active }) => active)
      .map(({ data_queue_code, user_id }) => [data_queue_code, Number(user_id)]),
  );

interface Viewer {
  userId: number | undefined;
  /** Who deals out contacts sees everybody's queues. */
  seesAll: boolean;
}

/** The queues that have a tab. The upsell board shows them once somebody works them, to their managers too. */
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

/** Employees to choose from; with `holders` each says how many queues they work already. */
export const employeeOptions = (
  employees: readonly SalesEmployee[],
  holders?: QueueHolders,
): EmployeeOption[] =>
  employees.map(({ id, full_name, active }) => {
    const queues = [...(holders?.values() ?? [])].filter((holder) => holder === id).length;
    const parts = [full_name || String(id), queues > 0 && `(${queues})`, !active && '(inactive)'];
    return { value: String(id), label: parts.filter(Boolean).join(' ') };
  });
