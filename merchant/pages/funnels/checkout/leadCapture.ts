/** Delay after the last change until a visitor's name and phone number are saved as a lead. */
export const LEAD_CAPTURE_DEBOUNCE_MS = 800;

interface Typed {
  name: string;
  phone: string;
  address: string;
}

/**
 * Saves visitors as leads who enter a name and phone number, but no address yet. Call the returned function on every
 * change, and with null when there is nothing more to save.
 */
export function createLeadCapture(send: (visitor: Omit<Typed, 'address'>) => Promise<unknown>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let savedSignature = '';
  let isSending = false;

  async function capture(name: string, phone: string) {
    const signature = `${name}|${phone}`;
    if (isSending || signature === savedSignature) return;
    isSending = true;
    try {
      await send({ name, phone });
      savedSignature = signature;
    } catch {
      // No error message, as the visitor didn't request this. The next change tries again.
    }
    isSending = false;
  }

  return (typed: Typed | null): void => {
    clearTimeout(timer);
    const [name, phone, address] = [typed?.name, typed?.phone, typed?.address].map((text) => text?.trim());
    if (!name || !phone || address || `${name}|${phone}` === savedSignature) return;
    timer = setTimeout(() => void capture(name, phone), LEAD_CAPTURE_DEBOUNCE_MS);
  };
}
