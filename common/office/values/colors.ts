/** Maps codes to Mantine's colours, and unknown codes to `other`. */
export const colorsOf =
  (colors: Readonly<Record<string, string>>, other = 'gray') =>
  (code: string | null | undefined): string =>
    colors[code ?? ''] ?? other;
