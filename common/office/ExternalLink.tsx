import { Anchor } from '@mantine/core';
import { Ltr } from './Ltr';
import { typedHref } from './typedHref';

/** An address that somebody typed, as a link when it is one. The site doesn't learn where its visitor came from. */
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
