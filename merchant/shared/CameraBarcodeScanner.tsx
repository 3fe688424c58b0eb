import { Alert } from '@mantine/core';
import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { openBarcodeReader } from './barcodes/barcodeReader';
import classes from './barcodes/camera.module.css';

const SCAN_INTERVAL_MS = 400;

interface CameraBarcodeScannerProps {
  onCode: (code: string) => void;
  /** In pixels, if there is less space than the picture would take. */
  height?: number;
  /** Shown on top of the picture, such as a stop button. */
  children?: ReactNode;
}

/**
 * Shows the camera's picture and reports each code once, however long it stays in view. It is opened by
 * `CameraButton`, which checks whether there is a camera.
 */
export function CameraBarcodeScanner({ onCode, height, children }: CameraBarcodeScannerProps) {
  const { t } = useTranslation();
  const video = useRef<HTMLVideoElement>(null);
  const [isDenied, setIsDenied] = useState(false);
  const [seen, setSeen] = useState(false);
  const report = useEffectEvent(onCode);

  useEffect(() => {
    let closed = false;
    let stream: MediaStream | undefined;
    let timer: ReturnType<typeof setInterval> | undefined;
    let lastCode: string | undefined;

    function close() {
      closed = true;
      clearInterval(timer);
      for (const track of stream?.getTracks() ?? []) track.stop();
    }

    async function open() {
      // The reader loads while the user is asked for access to the camera.
      const reader = openBarcodeReader();
      reader.catch(() => {});
      stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
      const picture = video.current;
      if (closed || !picture) return close();
      picture.srcObject = stream;
      picture.play().catch(() => {});
      const read = await reader;
      if (closed) return;
      timer = setInterval(async () => {
        const scan = await read(picture).then(
          (code) => ({ code }),
          () => null,
        );
        // A failed read doesn't mean that the code is out of view.
        if (closed || !scan || scan.code === lastCode) return;
        lastCode = scan.code;
        setSeen(lastCode !== undefined);
        if (lastCode) report(lastCode);
      }, SCAN_INTERVAL_MS);
    }

    open().catch(() => {
      close();
      setIsDenied(true);
    });
    return close;
  }, []);

  if (isDenied) return <Alert color="orange">{t('inventory.scan.cameraDenied')}</Alert>;
  return (
    <div
      className={classes.view}
      style={height ? ({ '--camera-height': `${height}px` } as CSSProperties) : undefined}
    >
      <video ref={video} muted playsInline />
      <div className={classes.frame} data-read={seen || undefined} />
      {children && <div className={classes.button}>{children}</div>}
    </div>
  );
}
