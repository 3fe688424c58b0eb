import { useQuery } from '@tanstack/react-query';
import { helpLinksQuery } from '../api/settings/helpLinks';
import { useAuthStore } from '../frame/session';

const NO_OVERRIDES: Readonly<Record<string, string>> = {};

/** The company's URLs that replace those of the documentation, by the menu key of the help entry. */
export function useHelpLinkOverrides(): Readonly<Record<string, string>> {
  const token = useAuthStore((state) => state.token) ?? '';
  const { data } = useQuery({ ...helpLinksQuery(token), refetchOnWindowFocus: true });
  return data?.overrides ?? NO_OVERRIDES;
}
