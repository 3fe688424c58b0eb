import { orderKeys } from '../../../../api/orders';
import { settingsKeys } from '../../../../api/settingsKeys';

/** A change of a column touches the boards with their orders, and the rules between the statuses. */
export const columnKeys = (workflow: string) => [
  orderKeys.all,
  settingsKeys.workflowColumns(workflow),
  settingsKeys.transitionMatrix(),
];
