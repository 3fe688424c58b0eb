import { Anchor, Button, Modal, Select, Stack, Text, Textarea } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { JOB_REPORT_REASONS, reportCompany } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

export function ReportCompanyButton({ slug, name }: { slug: string; name: string }) {
  const t = useTexts();
  const [isOpen, dialog] = useDisclosure();
  const [isSent, setIsSent] = useState(false);
  const [reason, setReason] = useState<string | null>(null);
  const [detail, setDetail] = useState('');
  const { busy, failure, run } = useActions();
  if (isSent) {
    return (
      <Text size="sm" c="dimmed" role="status">
        {t('jobs.reportSent')}
      </Text>
    );
  }
  const send = () =>
    run('report', async () => {
      if (!reason) return;
      await reportCompany(slug, { reason, detail });
      dialog.close();
      setIsSent(true);
    });
  return (
    <>
      <Anchor component="button" type="button" size="sm" c="dimmed" onClick={dialog.open}>
        {t('jobs.reportCompany', { name })}
      </Anchor>
      <Modal
        centered
        stackId="report"
        size="sm"
        opened={isOpen}
        onClose={dialog.close}
        title={t('jobs.reportTitle')}
      >
        <Stack>
          <Select
            data-autofocus
            openOnFocus={false}
            label={t('jobs.reportReason')}
            data={JOB_REPORT_REASONS.map((value) => ({ value, label: t(`jobs.reason.${value}`) }))}
            value={reason}
            onChange={setReason}
          />
          <Textarea
            autosize
            minRows={2}
            label={t('jobs.reportDetail')}
            value={detail}
            onChange={(event) => setDetail(event.currentTarget.value)}
          />
          <FailureAlert error={failure} />
          <Button variant="filled" disabled={!reason} loading={busy !== null} onClick={send}>
            {t('jobs.reportSubmit')}
          </Button>
        </Stack>
      </Modal>
    </>
  );
}
