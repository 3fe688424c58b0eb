import { useQuery } from '@tanstack/react-query';
import { helpLinksQuery } from '../api/settings/helpLinks';
import { useAuthStore } from '../frame/session';

const NONE: Readonly<Record<string, string>> = {};

/** The addresses that the company put in the place of the documentation's, by help row. */
export function useHelpLinkOverrides(): Readonly<Record<string, string>> {
  const token = useAuthStore((state) => state.token) ?? '';
  const { data } = useQuery({ ...helpLinksQuery(token), refetchOnWindowFocus: true });
  return data?.overrides ?? NONE;
}
