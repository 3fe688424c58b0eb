import { changesOf, type Edit, mergeFields } from '../../common/office/calls/mergeEdit';

/**
 * The fields that a form has changed, for endpoints that accept partial updates. Throws if another user has changed
 * the same fields since.
 */
export async function changedFields<Fields extends object>(
  edit: Pick<Edit<Fields>, 'opened' | 'edited'>,
  read: () => Promise<NoInfer<Fields> | undefined>,
): Promise<Partial<Fields>> {
  const current = (await read()) ?? edit.opened;
  return changesOf(current, mergeFields(edit, current));
}
