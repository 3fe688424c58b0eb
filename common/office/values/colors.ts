/** Gives a code's colour in the kit's palette; every code that the table does not name has the other one. */
export const colorsOf =
  (colors: Readonly<Record<string, string>>, other = 'gray') =>
  (code: string | null | undefined): string =>
    colors[code ?? ''] ?? other;
