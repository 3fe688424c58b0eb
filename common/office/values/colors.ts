/** Maps codes to the kit's colours; a code that the table lacks has the other one. */
export const colorsOf =
  (colors: Readonly<Record<string, string>>, other = 'gray') =>
  (code: string | null | undefined): string =>
    colors[code ?? ''] ?? other;
