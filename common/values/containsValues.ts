/**
 * Whether a record contains the values that were sent. Ignores fields that the record doesn't have, and the services'
 * changes: they fill in empty fields, write 5 as 5.0000 and bdt as BDT, and trim blanks.
 */
export function containsValues(record: unknown, sent: unknown): boolean {
  if (sent === undefined || sent === null || sent === '' || record === undefined) return true;
  if (record === null) return false;
  if (Array.isArray(sent)) {
    return (
      Array.isArray(record) &&
      record.length === sent.length &&
      sent.every((one) => record.some((other) => containsValues(other, one))) &&
      record.every((other) => sent.some((one) => containsValues(other, one)))
    );
  }
  if (typeof sent === 'object') {
    return Object.entries(sent).every(([name, value]) =>
      containsValues((record as Record<string, unknown>)[name], value),
    );
  }
  const [own, other] = [plain(record), plain(sent)];
  return own === other || ([own, other].some(isDecimal) && own !== '' && Number(own) === Number(other));
}

const isDecimal = (text: string) => /^-?\d+\.\d+$/.test(text);
const plain = (value: unknown) => String(value).trim().replace(/\s+/g, ' ').toLowerCase();
