import type { Edit } from '../../common/office/calls/mergeEdit';

/** What a form holds that can make a record or edit one. */
export type Draft<Fields> = { id?: undefined; opened?: undefined; edited: Fields } | Edit<Fields>;
