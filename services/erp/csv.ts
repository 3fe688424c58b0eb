/** The rows of a file as a spreadsheet writes it; empty ones are left out. */
export const rowsOfCsv = (text: string): string[][] =>
  text
    .replace(/^\uFEFF/, '')
    .split(/\r?\n/)
    .filter((row) => row.trim())
    .map((row) =>
      [...`,${row}`.matchAll(/,(?:"((?:[^"]|"")*)"|([^,]*))/g)].map(([, quoted, bare = '']) =>
        (quoted?.replaceAll('""', '"') ?? bare).trim(),
      ),
    );
