import { Anchor, Modal } from '@mantine/core';
import { useEffect, useState } from 'react';
import { isNativePlatform } from '../../../../common/device/bridge';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useActions } from '../../../shared/useActions';

/**
 * A link to a document that requires the login. The phone app opens links in a browser without it, so there the
 * document is fetched and shown on the page.
 */
export function DocumentLink({ address, children }: { address: string; children: string }) {
  const [shown, setShown] = useState<string | null>(null);
  const { failure, run } = useActions();
  useEffect(() => () => URL.revokeObjectURL(shown ?? ''), [shown]);
  if (!isNativePlatform()) {
    return (
      <Anchor size="sm" href={address} target="_blank" rel="noreferrer">
        {children}
      </Anchor>
    );
  }
  const open = () =>
    run('open', async () => {
      const answer = await fetch(address, { credentials: 'include' });
      if (!answer.ok) throw new Error(answer.statusText);
      setShown(URL.createObjectURL(await answer.blob()));
    });
  return (
    <>
      <Anchor component="button" type="button" size="sm" onClick={open}>
        {children}
      </Anchor>
      <FailureAlert error={failure} />
      <Modal fullScreen opened={shown !== null} onClose={() => setShown(null)} title={children}>
        {shown && (
          <iframe title={children} src={shown} style={{ width: '100%', height: '80vh', border: 0 }} />
        )}
      </Modal>
    </>
  );
}
