import { Alert } from '@mantine/core';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

/** Not every browser reads barcodes, and the type definitions leave it out. */
interface BarcodeDetector {
  detect(image: HTMLVideoElement): Promise<{ rawValue: string }[]>;
}
declare const BarcodeDetector: (new () => BarcodeDetector) | undefined;

const BETWEEN_LOOKS = 400;

/**
 * Shows what the camera sees and tells each code once, however long it stays in view. To be offered only where
 * `isBarcodeScanSupported` says so.
 */
export function CameraBarcodeScanner({ onCode }: { onCode: (code: string) => void }) {
  const { t } = useTranslation();
  const video = useRef<HTMLVideoElement>(null);
  const [denied, setDenied] = useState(false);
  const report = useEffectEvent(onCode);

  useEffect(() => {
    let closed = false;
    let stream: MediaStream | undefined;
    let timer: ReturnType<typeof setInterval> | undefined;
    let inView: string | undefined;

    function close() {
      closed = true;
      clearInterval(timer);
      for (const track of stream?.getTracks() ?? []) track.stop();
    }

    async function open() {
      if (typeof BarcodeDetector === 'undefined') return;
      const detector = new BarcodeDetector();
      stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
      const picture = video.current;
      if (closed || !picture) return close();
      picture.srcObject = stream;
      picture.play().catch(() => {});
      timer = setInterval(async () => {
        const codes = await detector.detect(picture).catch(() => null);
        const code = codes?.[0]?.rawValue;
        // A look that failed does not mean that the code has gone.
        if (closed || !codes || code === inView) return;
        inView = code;
        if (code) report(code);
      }, BETWEEN_LOOKS);
    }

    open().catch(() => setDenied(true));
    return close;
  }, []);

  if (denied) return <Alert color="orange">{t('inventory.scan.cameraDenied')}</Alert>;
  return (
    <video
      ref={video}
      muted
      playsInline
      style={{ width: '100%', maxHeight: '50vh', borderRadius: 8, background: '#000' }}
    />
  );
}
