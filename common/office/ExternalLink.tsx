import { Anchor } from '@mantine/core';
import { Ltr } from './Ltr';
import { typedHref } from './typedHref';

/** A typed address, as a link if it is valid. The site gets no referrer. */
export function ExternalLink({ address }: { address: string }) {
  const href = typedHref(address);
  const text = <Ltr>{address}</Ltr>;
  if (!href) return text;
  return (
    <Anchor href={href} target="_blank" rel="noreferrer" style={{ overflowWrap: 'anywhere' }}>
      {text}
    </Anchor>
  );
}
