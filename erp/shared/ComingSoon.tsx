import { Title } from '@mantine/core';
import type { TextKey } from '../frame/textKey';
import { useTranslation } from '../frame/useTranslation';

/** Stands where a page is still to be built. */
export function ComingSoon({ title }: { title: TextKey }) {
  const { t } = useTranslation();
  return <Title order={1}>{t(title)}</Title>;
}
