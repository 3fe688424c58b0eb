import { Button, Text } from '@mantine/core';
import IconCamera from '@tabler/icons-react/icons/IconCamera';
import IconCameraOff from '@tabler/icons-react/icons/IconCameraOff';
import { useTranslation } from 'react-i18next';
import { isBarcodeScanSupported } from './barcodeReader';

interface CameraButtonProps {
  isOn: boolean;
  onClick(): void;
}

/** Starts and stops the camera. Browsers only allow it with HTTPS; without, a hint replaces the button. */
export function CameraButton({ isOn, onClick }: CameraButtonProps) {
  const { t } = useTranslation();
  if (!window.isSecureContext) {
    return (
      <Text size="sm" c="dimmed">
        {t('inventory.scan.cameraNeedsHttps')}
      </Text>
    );
  }
  if (!isBarcodeScanSupported()) return null;
  const Picture = isOn ? IconCameraOff : IconCamera;
  return (
    <Button leftSection={<Picture size={16} stroke={1.6} />} onClick={onClick}>
      {t(isOn ? 'inventory.scan.cameraOff' : 'inventory.scan.cameraOn')}
    </Button>
  );
}
