import { Button, type ButtonProps } from '@mantine/core';
import { type ReactNode, useRef, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';

interface DownloadButtonProps extends ButtonProps {
  download: () => Promise<unknown>;
  onDone?: () => void;
  /** The title above an error message. */
  failureTitle?: string;
  children: ReactNode;
}

/** Downloads a file. Errors are shown below the button. */
export function DownloadButton({ download, onDone, failureTitle, children, ...button }: DownloadButtonProps) {
  const [state, setState] = useState<{ isPending: boolean; error?: unknown }>({ isPending: false });
  const isRunning = useRef(false);
  async function startDownload() {
    if (isRunning.current) return;
    isRunning.current = true;
    setState({ isPending: true });
    try {
      await download();
      setState({ isPending: false });
      onDone?.();
    } catch (error) {
      setState({ isPending: false, error });
    } finally {
      isRunning.current = false;
    }
  }
  return (
    <>
      <Button {...button} loading={state.isPending} onClick={startDownload}>
        {children}
      </Button>
      <FailureAlert error={state.error} title={failureTitle} />
    </>
  );
}
