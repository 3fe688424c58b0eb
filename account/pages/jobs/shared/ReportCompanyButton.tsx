import { Anchor, Button, Modal, Select, Stack, Text, Textarea } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { JOB_REPORT_REASONS, type ReportReason, reportCompany } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

const NOTHING: { reason: ReportReason | null; detail: string } = { reason: null, detail: '' };

export function ReportCompanyButton({ slug, name }: { slug: string; name: string }) {
  const t = useTexts();
  const [step, setStep] = useState<'none' | 'open' | 'left' | 'sent'>('none');
  // When this dialog closes, the one below focuses its `data-autofocus` element: this button or the confirmation.
  const isNext = step !== 'none' || undefined;
  const [{ reason, detail }, setReport] = usePersistedState(`report on ${slug}`, NOTHING);
  const { busy, failure, run } = useActions({ opened: step === 'open' });
  function send(event: FormEvent) {
    event.preventDefault();
    void run('report', async () => {
      if (!reason) return;
      await reportCompany(slug, { reason, detail });
      setStep('sent');
      setReport(NOTHING);
    });
  }
  return (
    <>
      {step === 'sent' ? (
        <Text size="sm" c="dimmed" role="status" tabIndex={-1} data-autofocus>
          {t('jobs.reportSent')}
        </Text>
      ) : (
        <Anchor
          component="button"
          type="button"
          size="sm"
          c="dimmed"
          data-autofocus={isNext}
          onClick={() => setStep('open')}
        >
          {t('jobs.reportCompany', { name })}
        </Anchor>
      )}
      <Modal
        centered
        stackId="report"
        size="sm"
        opened={step === 'open'}
        onClose={() => setStep('left')}
        title={t('jobs.reportTitle')}
      >
        <Stack component="form" onSubmit={send}>
          <Select
            data-autofocus
            openOnFocus={false}
            label={t('jobs.reportReason')}
            data={JOB_REPORT_REASONS.map((value) => ({ value, label: t(`jobs.reason.${value}`) }))}
            value={reason}
            onChange={(chosen) => setReport({ reason: chosen, detail })}
          />
          <Textarea
            autosize
            minRows={2}
            label={t('jobs.reportDetail')}
            value={detail}
            onChange={(event) => setReport({ reason, detail: event.currentTarget.value })}
          />
          <FailureAlert error={failure} />
          <Button type="submit" variant="filled" disabled={!reason} loading={busy !== null}>
            {t('jobs.reportSubmit')}
          </Button>
        </Stack>
      </Modal>
    </>
  );
}
