/** A timestamp in the browser's own form; empty when it cannot be read. */
const local = (write: (date: Date) => string) => (timestamp: string | null | undefined) => {
  const date = new Date(timestamp ?? '');
  return Number.isNaN(date.getTime()) ? '' : write(date);
};

export const toLocaleDateText = local((date) => date.toLocaleDateString());
export const toLocaleDateTimeText = local((date) => date.toLocaleString());
