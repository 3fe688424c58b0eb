import type { Change } from '../../common/office/calls/defineChange';
import type { Edit } from '../../common/office/calls/mergeEdit';

interface NewRecord<Fields> {
  id?: undefined;
  opened?: undefined;
  edited: Fields;
}

/**
 * For forms that create or edit a record. After a lost response, a create looks for the new record before it is
 * repeated, while an edit is simply sent again.
 */
export const createOrEdit = <Created, Edited, Answer>(
  create: Change<NewRecord<Created>, Answer>,
  edit: Change<Edit<Edited>, Answer>,
): Change<NewRecord<Created> | Edit<Edited>, Answer> => ({
  run: (draft, options) => (draft.id === undefined ? create.run(draft, options) : edit.run(draft, options)),
  invalidates: (draft) => (draft.id === undefined ? create.invalidates(draft) : edit.invalidates(draft)),
  list: create.list,
});
