import { Alert, Button, Modal, Select, Stack, Text, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconCamera from '@tabler/icons-react/icons/IconCamera';
import IconCameraOff from '@tabler/icons-react/icons/IconCameraOff';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { isBarcodeScanSupported } from '../../../shared/barcodes/barcodeReader';
import { CameraBarcodeScanner } from '../../../shared/CameraBarcodeScanner';
import { ItemLine } from '../../../shared/stock/ItemLine';
import { StockFailure } from '../../../shared/stock/StockFailure';
import { type ScanMode, ScannedItemForm } from './ScannedItemForm';
import classes from './scan.module.css';
import { useCodeLookup } from './useCodeLookup';

interface InventoryScanModalProps {
  opened: boolean;
  onClose: () => void;
  /** Others look items up only. */
  canWrite: boolean;
}

const CAMERA_HEIGHT = 184;

/** Finds one item after the other by its code, and counts or receives it. */
export function InventoryScanModal({ opened, onClose, canWrite }: InventoryScanModalProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const codeField = useRef<HTMLInputElement>(null);
  const [code, setCode] = useState('');
  const [usesCamera, camera] = useDisclosure();
  const [mode, setMode] = useState<ScanMode>('count');
  const [done, setDone] = useState('');
  const { found, find, forget, isPending, error } = useCodeLookup(() => setDone(''));

  const cameraButton = (
    <Button
      leftSection={
        usesCamera ? <IconCameraOff size={16} stroke={1.6} /> : <IconCamera size={16} stroke={1.6} />
      }
      onClick={camera.toggle}
    >
      {t(usesCamera ? 'inventory.scan.cameraOff' : 'inventory.scan.cameraOn')}
    </Button>
  );

  return (
    <Modal
      opened={opened}
      onClose={onClose}
      size={480}
      // What is half done is still there when it opens again.
      keepMounted
      fullScreen={isPhone}
      padding={isPhone ? 'md' : 'lg'}
      title={t('inventory.scan.title')}
    >
      <Stack gap="sm">
        <div className={classes.code}>
          <TextInput
            ref={codeField}
            data-autofocus
            dir="ltr"
            autoComplete="off"
            spellCheck={false}
            enterKeyHint="search"
            label={t('inventory.scan.code')}
            placeholder={t('inventory.scan.codeHint')}
            value={code}
            onChange={(event) => setCode(event.currentTarget.value)}
            onKeyDown={(event) => {
              if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
              event.preventDefault();
              if (!event.repeat) void find(event.currentTarget.value);
            }}
          />
          <Button loading={isPending} onClick={() => void find(code)}>
            {t('inventory.scan.find')}
          </Button>
        </div>
        {isBarcodeScanSupported() && !usesCamera && cameraButton}
        {usesCamera && opened && (
          <CameraBarcodeScanner
            height={CAMERA_HEIGHT}
            onCode={(seen) => {
              setCode(seen);
              void find(seen);
            }}
          >
            {cameraButton}
          </CameraBarcodeScanner>
        )}
        {done && (
          <Alert color="green" role="status">
            {done}
          </Alert>
        )}
        <StockFailure error={error} />
        {found?.needs_variant && (
          <Select
            key={found.product_id}
            label={t('inventory.picker.variant')}
            allowDeselect={false}
            data={(found.variants ?? []).map(({ sku, attrs }) => ({
              value: sku,
              label: [...Object.values(attrs).map(String), sku].join(' · '),
            }))}
            value={null}
            onChange={(sku) => sku && void find(sku)}
          />
        )}
        {found && !found.needs_variant && (
          <>
            <div className={classes.item}>
              <ItemLine item={{ ...found, product_name_bn: found.name_bn, product_name_en: found.name_en }}>
                {t('inventory.scan.onHand', {
                  onHand: Number(found.on_hand),
                  available: Number(found.available),
                })}
              </ItemLine>
            </div>
            {canWrite ? (
              <ScannedItemForm
                key={`${found.product_id}:${found.variant_id ?? 0}`}
                item={found}
                mode={mode}
                onMode={setMode}
                onDone={(text) => {
                  forget(found);
                  setDone(text);
                  setCode('');
                  codeField.current?.focus();
                }}
              />
            ) : (
              <Text c="dimmed">{t('inventory.scan.readOnly')}</Text>
            )}
          </>
        )}
      </Stack>
    </Modal>
  );
}
