import { Alert, Button, FileButton, Group, Modal, Stack, Text, Textarea } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { isNativePlatform } from '../../../../../common/device/bridge';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { saveBlob } from '../../../../../common/office/saveBlob';
import { type ContactImportResult, contactChanges } from '../../../../api/sales/contacts';
import { CONTACTS_SAMPLE_CSV } from '../../../../api/sales/contactVocabulary';
import { ImportErrors } from './ImportErrors';

interface ContactImportModalProps {
  opened: boolean;
  onClose: () => void;
}

export function ContactImportModal({ opened, onClose }: ContactImportModalProps) {
  const { t } = useTranslation();
  return (
    <Modal opened={opened} onClose={onClose} size="lg" title={t('contacts.bulkImportTitle')}>
      <ImportForm onClose={onClose} />
    </Modal>
  );
}

const saveSample = () =>
  saveBlob(new Blob([CONTACTS_SAMPLE_CSV], { type: 'text/csv;charset=utf-8' }), 'contacts-import-sample.csv');

/** Begins empty whenever the dialog opens. */
function ImportForm({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  const [fileError, setFileError] = useState<unknown>(null);
  const [result, setResult] = useState<ContactImportResult | null>(null);
  const { press, isPending, error } = useChange(contactChanges.importCsv, {
    isForm: true,
    onDone: setResult,
    onFailure: () => setResult(null),
  });

  async function readFile(file: File | null) {
    if (!file) return;
    setFileError(null);
    try {
      setText(await file.text());
      setResult(null);
    } catch (failure) {
      setFileError(failure);
    }
  }

  return (
    <Stack gap="sm">
      <Text size="sm" c="dimmed">
        {t('contacts.bulkImportHint')}
      </Text>
      {/* Files can't be saved in the phone app. */}
      {!isNativePlatform() && (
        <Button variant="subtle" size="compact-sm" style={{ alignSelf: 'start' }} onClick={saveSample}>
          {t('contacts.downloadSampleCsv')}
        </Button>
      )}
      <Textarea
        data-autofocus
        autosize
        minRows={6}
        maxRows={14}
        spellCheck={false}
        aria-label="CSV"
        placeholder={CONTACTS_SAMPLE_CSV.trimEnd()}
        value={text}
        onChange={(event) => setText(event.currentTarget.value)}
      />
      <Group gap="xs">
        <FileButton accept=".csv,text/csv" onChange={(file) => void readFile(file)}>
          {(props) => <Button {...props}>{t('contacts.uploadCsv')}</Button>}
        </FileButton>
        <Button ms="auto" onClick={onClose}>
          {t('common.back')}
        </Button>
        <Button
          variant="filled"
          color="teal"
          loading={isPending}
          disabled={!text.trim()}
          onClick={() => press(text)}
        >
          {t('contacts.bulkImport')}
        </Button>
      </Group>
      <FailureAlert error={fileError ?? error} />
      {result && (
        <>
          <Alert color={result.error_count > 0 ? 'orange' : 'teal'} role="status">
            {t('contacts.bulkResult', { ok: result.created_count, err: result.error_count })}
          </Alert>
          {result.errors.length > 0 && <ImportErrors errors={result.errors} />}
        </>
      )}
    </Stack>
  );
}
