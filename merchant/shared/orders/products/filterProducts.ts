/** The option that leads to a new product stands below all others. */
export const CREATE_PRODUCT = '__create__';
export const SHOWN_AT_ONCE = 15;

interface Option {
  value: string;
  label: string;
  name_en?: string | null;
}

interface Search {
  options: readonly (Option | { group: unknown })[];
  search: string;
  limit: number;
}

/** The first products that hold every word. */
export function filterProducts({ options, search, limit }: Search): Option[] {
  const words = search.toLowerCase().split(/\s+/).filter(Boolean);
  const found: Option[] = [];
  for (const option of options) {
    if (!('value' in option)) continue;
    const text = `${option.label} ${option.name_en ?? ''}`.toLowerCase();
    const fits = found.length < limit && words.every((word) => text.includes(word));
    if (fits || option.value === CREATE_PRODUCT) found.push(option);
  }
  return found;
}
