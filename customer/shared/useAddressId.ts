import { useParams } from 'react-router';

/** The record's number in the page's address; for anything that is no number 0, which no record has. */
export function useAddressId(name = 'id'): number {
  const text = useParams()[name] ?? '';
  return /^\d+$/.test(text) ? Number(text) : 0;
}
