/** How long a visitor's name and number stay unchanged before they are kept as a lead. */
export const LEAD_CAPTURE_DEBOUNCE_MS = 800;

interface Typed {
  name: string;
  phone: string;
  address: string;
}

/**
 * Keeps visitors who leave a name and a number, and then hesitate over the address. The function that comes back is
 * told of every change, and gets null when there is nothing more to keep.
 */
export function createLeadCapture(send: (visitor: Omit<Typed, 'address'>) => Promise<unknown>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let kept = '';
  let isSending = false;

  async function capture(name: string, phone: string) {
    const signature = `${name}|${phone}`;
    if (isSending || signature === kept) return;
    isSending = true;
    try {
      await send({ name, phone });
      kept = signature;
    } catch {
      // The visitor has asked for nothing; the next change tries again.
    }
    isSending = false;
  }

  return (typed: Typed | null): void => {
    clearTimeout(timer);
    const [name, phone, address] = [typed?.name, typed?.phone, typed?.address].map((text) => text?.trim());
    if (!name || !phone || address || `${name}|${phone}` === kept) return;
    timer = setTimeout(() => void capture(name, phone), LEAD_CAPTURE_DEBOUNCE_MS);
  };
}
