import { Button, Card, Group, Select, Stack, Textarea, Title } from '@mantine/core';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { reportCompany } from '../../api/companies';
import { useSend } from '../../shared/useSend';

export interface Report {
  reason: string | null;
  detail: string;
}

const REPORT_REASONS = [
  { value: 'no_response', label: 'Merchant is not responding' },
  { value: 'wrong_item', label: 'Wrong item sent' },
  { value: 'not_delivered', label: 'Order not delivered' },
  { value: 'scam_suspected', label: 'Suspected fraud' },
  { value: 'other', label: 'Other' },
];

interface ReportFormProps {
  companyId: number;
  report: Report;
  onChange(report: Report): void;
  onSent(): void;
  onCancel(): void;
}

export function ReportForm({ companyId, report, onChange, onSent, onCancel }: ReportFormProps) {
  const { reason, detail } = report;
  const send = useSend({
    mutationFn: (why: string) => reportCompany(companyId, why, detail),
    onSuccess: onSent,
  });
  return (
    <Card>
      <Stack gap="sm">
        <Title order={2}>Why are you reporting?</Title>
        <Select
          aria-label="Reason"
          placeholder="Select a reason"
          data={REPORT_REASONS}
          allowDeselect={false}
          value={reason}
          onChange={(chosen) => onChange({ reason: chosen, detail })}
        />
        <Textarea
          autosize
          minRows={2}
          aria-label="Details"
          placeholder="Write details"
          value={detail}
          onChange={(event) => onChange({ reason, detail: event.currentTarget.value })}
        />
        <FailureAlert error={send.error} />
        <Group>
          <Button
            variant="filled"
            color="red"
            loading={send.isPending}
            disabled={!reason}
            onClick={() => reason && send.mutate(reason)}
          >
            Send report
          </Button>
          <Button variant="subtle" color="gray" onClick={onCancel}>
            Cancel
          </Button>
        </Group>
      </Stack>
    </Card>
  );
}
