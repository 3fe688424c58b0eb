import type { Change } from '../../common/office/calls/defineChange';
import type { Edit } from '../../common/office/calls/mergeEdit';

interface New<Fields> {
  id?: undefined;
  opened?: undefined;
  edited: Fields;
}

/**
 * For a form that can make a record or edit one: a new record whose answer got lost is looked for, while an edit can be
 * sent again. A form does only one of the two, so what it remembers of a press belongs to that one.
 */
export const createOrEdit = <Created, Edited, Answer>(
  create: Change<New<Created>, Answer>,
  edit: Change<Edit<Edited>, Answer>,
): Change<New<Created> | Edit<Edited>, Answer> => ({
  run: (draft, options) => (draft.id === undefined ? create.run(draft, options) : edit.run(draft, options)),
  invalidates: (draft) => (draft.id === undefined ? create.invalidates(draft) : edit.invalidates(draft)),
  list: create.list,
});
