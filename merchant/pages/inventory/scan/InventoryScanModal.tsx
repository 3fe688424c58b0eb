import { Alert, Button, Modal, Select, Stack, Text, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { plainNumber } from '../../../../common/values/latinDigits';
import { type StockLookupResult, stockQueries } from '../../../api/stock/inventory';
import { CameraButton } from '../../../shared/barcodes/CameraButton';
import { CameraBarcodeScanner } from '../../../shared/CameraBarcodeScanner';
import { ItemLine } from '../shared/ItemLine';
import { StockFailure } from '../shared/StockFailure';
import { type ScanMode, ScannedItemForm } from './ScannedItemForm';
import classes from './scan.module.css';
import { useCodeLookup } from './useCodeLookup';

interface InventoryScanModalProps {
  opened: boolean;
  onClose: () => void;
  /** If false, items can only be looked up. */
  canWrite: boolean;
}

const CAMERA_HEIGHT = 184;
const NO_MESSAGE = { text: '', color: 'green' };
/** Shorter than any code, or with decimals. */
const SHORT_NUMBER = /^\s*\p{Nd}{1,3}([.,]\p{Nd}*)?\s*$/u;

/** Scans items one after the other, to count or receive them. */
export function InventoryScanModal({ opened, onClose, canWrite }: InventoryScanModalProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const codeField = useRef<HTMLInputElement>(null);
  const [code, setCode] = useState('');
  const [usesCamera, camera] = useDisclosure();
  const [mode, setMode] = useState<ScanMode>('count');
  /** Result message of the last item. */
  const [message, setMessage] = useState(NO_MESSAGE);
  /**
   * The quantity of the found item, as far as it was typed while the item was looked up. Null if the next code is being
   * typed already.
   */
  const [typedQuantity, setTypedQuantity] = useState<string | null>('');
  const { found, find, forget, isPending, error } = useCodeLookup((lookedUp) => {
    const typed = codeField.current?.value.trim() ?? '';
    const isQuantity = SHORT_NUMBER.test(typed);
    const isNextCode = typed !== lookedUp && !isQuantity && document.activeElement === codeField.current;
    if (isNextCode) setTypedQuantity(null);
    else setTypedQuantity(isQuantity && typed !== lookedUp ? plainNumber(typed) : '');
    if (!isNextCode) setCode(lookedUp);
    setMessage(NO_MESSAGE);
  });

  /** Handles a code from the camera, or one that was scanned into another field. */
  function handleScan(scanned: string) {
    setCode(scanned);
    void find(scanned);
  }

  const cameraButton = <CameraButton isOn={usesCamera} onClick={camera.toggle} />;

  return (
    <Modal
      opened={opened}
      onClose={onClose}
      size={480}
      // Keeps unsaved input while closed.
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
            // Selects the text, so that the next code replaces it, also after an unknown code.
            onFocus={(event) => event.currentTarget.select()}
            onKeyDown={(event) => {
              if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
              event.preventDefault();
              // The quantity of the item that is still being looked up.
              if (isPending && SHORT_NUMBER.test(event.currentTarget.value)) return;
              event.currentTarget.select();
              if (!event.repeat) void find(event.currentTarget.value);
            }}
          />
          <Button loading={isPending} onClick={() => void find(code)}>
            {t('inventory.scan.find')}
          </Button>
        </div>
        {!usesCamera && cameraButton}
        {usesCamera && opened && (
          <CameraBarcodeScanner height={CAMERA_HEIGHT} onCode={handleScan}>
            {cameraButton}
          </CameraBarcodeScanner>
        )}
        {message.text && (
          <Alert color={message.color} role="status">
            {message.text}
          </Alert>
        )}
        <StockFailure error={error} />
        {found?.item.needs_variant && (
          <Select
            key={found.lookupId}
            label={t('inventory.picker.variant')}
            allowDeselect={false}
            data={(found.item.variants ?? []).map(({ sku, attrs }) => ({
              value: sku,
              label: [...Object.values(attrs).map(String), sku].join(' · '),
            }))}
            value={null}
            onChange={(sku) => sku && handleScan(sku)}
          />
        )}
        {found && !found.item.needs_variant && (
          <FoundItem item={found.item}>
            {canWrite ? (
              <ScannedItemForm
                key={found.lookupId}
                item={found.item}
                typedQuantity={typedQuantity}
                mode={mode}
                onMode={setMode}
                onCode={(scanned) => {
                  // The next number belongs to the scanned item, not to this one, and replaces the code.
                  flushSync(() => handleScan(scanned));
                  codeField.current?.focus();
                }}
                onUnsaved={(text) => setMessage({ text, color: 'yellow' })}
                onDone={(text, nextCode) => {
                  forget(found.lookupId);
                  setMessage({ text, color: 'green' });
                  // The next item may be scanned already.
                  if (isPending) return;
                  flushSync(() => setCode(nextCode));
                  codeField.current?.focus();
                  // The rest of the code follows behind its first characters.
                  codeField.current?.setSelectionRange(nextCode.length, nextCode.length);
                }}
              />
            ) : (
              <Text c="dimmed">{t('inventory.scan.readOnly')}</Text>
            )}
          </FoundItem>
        )}
      </Stack>
    </Modal>
  );
}

/** Shows the warehouse that is counted, as the user may be in another one. */
function FoundItem({ item, children }: { item: StockLookupResult; children: React.ReactNode }) {
  const { t } = useTranslation();
  return (
    <Loaded query={useQuery(stockQueries.warehouses())}>
      {(warehouses) => (
        <>
          <div className={classes.item}>
            <ItemLine item={{ ...item, product_name_bn: item.name_bn, product_name_en: item.name_en }}>
              <bdi>{warehouses.find(({ is_default }) => is_default)?.code}</bdi> ·{' '}
              {t('inventory.scan.onHand', {
                onHand: Number(item.on_hand),
                available: Number(item.available),
              })}
            </ItemLine>
          </div>
          {children}
        </>
      )}
    </Loaded>
  );
}
