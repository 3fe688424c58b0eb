/**
 * Query keys of the settings pages. Workflow columns and the transition matrix are cached under `orderKeys` as well:
 * a change invalidates both.
 */
export const settingsKeys = {
  all: ['settings'],
  menu: () => ['settings', 'menu'],
  functionController: () => ['settings', 'functionController'],
  functionControllerHistory: () => ['settings', 'functionControllerHistory'],
  newUpdatesRoot: () => ['settings', 'newUpdates'],
  newUpdates: (status: string, search = '') => ['settings', 'newUpdates', status, search],
  fields: (entity = 'all') => ['settings', 'fields', entity],
  transitionMatrix: () => ['settings', 'transitionMatrix'],
  workflowColumns: (workflow: string) => ['settings', 'workflowColumns', workflow],
  printTemplates: (category = 'all') => ['settings', 'printTemplates', category],
  printTemplate: (id: number) => ['settings', 'printTemplates', id],
};
