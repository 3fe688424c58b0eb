import { useParams } from 'react-router';

/** The record's id in the URL; 0, which is never used, if it is not a number. */
export function useRouteId(name = 'id'): number {
  const text = useParams()[name] ?? '';
  return /^\d+$/.test(text) ? Number(text) : 0;
}
