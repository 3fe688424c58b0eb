import { Anchor, Text } from '@mantine/core';
import { externalHref } from '../addresses/links';

interface MessageBodyProps {
  body: string | null | undefined;
  link: string | null | undefined;
}

/** A message's text, with its line breaks, and its link. */
export function MessageBody({ body, link }: MessageBodyProps) {
  const href = externalHref(link);
  return (
    <>
      {body && (
        <Text
          size="sm"
          dir="auto"
          w="fit-content"
          style={{ whiteSpace: 'pre-line', overflowWrap: 'anywhere' }}
        >
          {body}
        </Text>
      )}
      {link && (
        <Text size="sm" style={{ overflowWrap: 'anywhere' }}>
          {href ? (
            <Anchor inherit href={href} target="_blank" rel="noopener noreferrer">
              {link}
            </Anchor>
          ) : (
            link
          )}
        </Text>
      )}
    </>
  );
}
