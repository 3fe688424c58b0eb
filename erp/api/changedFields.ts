import { changesOf, type Edit, mergeFields } from '../../common/office/calls/mergeEdit';

/** What a form has changed, for services that take single fields. Refused where others have changed the same since. */
export async function changedFields<Fields extends object>(
  edit: Pick<Edit<Fields>, 'opened' | 'edited'>,
  read: () => Promise<NoInfer<Fields> | undefined>,
): Promise<Partial<Fields>> {
  const now = (await read()) ?? edit.opened;
  return changesOf(now, mergeFields(edit, now));
}
