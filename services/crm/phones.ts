/** One form for every way of writing a number: "+880 1712-345678" and "01712345678" are the same phone. */
export function phoneKey(phone: string): string {
  const digits = phone.replace(/\D/g, '');
  return digits.startsWith('880') ? digits.slice(2) : digits;
}
