import { Checkbox, Group, Input, SegmentedControl, Select, Textarea } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { CLASSIC_REPORT_CODES, REPORT_EXPORT_FORMATS } from '../../../api/figures/classicReports';
import { REPORT_FREQUENCIES, scheduledReportChanges } from '../../../api/figures/scheduledReports';

const START = {
  report: 'profit',
  format: 'xlsx' as (typeof REPORT_EXPORT_FORMATS)[number],
  frequency: 'daily' as (typeof REPORT_FREQUENCIES)[number],
  recipients: '',
  active: true,
};

const addressesIn = (text: string) =>
  text
    .split(/[,\n]/)
    .map((address) => address.trim())
    .filter(Boolean);

export function ScheduleForm() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: START,
    change: scheduledReportChanges.create,
    // The next schedule often differs only in its recipients.
    keepForNext: ['report', 'format', 'frequency', 'active'],
    input: (_, { recipients, ...schedule }) => ({ ...schedule, recipients: addressesIn(recipients) }),
  });
  const { format, frequency, recipients } = form.values;
  return (
    <FormFrame
      form={form}
      isIncomplete={addressesIn(recipients).length === 0}
      saveText={t('analytics.ana10.add')}
    >
      <Group align="flex-end">
        <Select
          w={140}
          allowDeselect={false}
          label={t('analytics.ana10.report')}
          data={[...CLASSIC_REPORT_CODES]}
          {...form.field('report')}
        />
        <Input.Wrapper label={t('analytics.ana10.format')} labelElement="div">
          <SegmentedControl
            display="flex"
            aria-label={t('analytics.ana10.format')}
            data={REPORT_EXPORT_FORMATS.map((value) => ({ value, label: value.toUpperCase() }))}
            value={format}
            onChange={(value) => form.set({ format: value as typeof format })}
          />
        </Input.Wrapper>
        <Input.Wrapper label={t('analytics.ana10.frequency')} labelElement="div">
          <SegmentedControl
            display="flex"
            aria-label={t('analytics.ana10.frequency')}
            data={REPORT_FREQUENCIES.map((value) => ({ value, label: t(`analytics.ana10.${value}`) }))}
            value={frequency}
            onChange={(value) => form.set({ frequency: value as typeof frequency })}
          />
        </Input.Wrapper>
        {/* A list may be pasted, one address on each line. */}
        <Textarea
          autosize
          minRows={1}
          maxRows={6}
          flex={1}
          miw={260}
          dir="ltr"
          label={t('analytics.ana10.recipients')}
          placeholder="owner@shop.example, hisab@shop.example"
          {...form.field('recipients')}
        />
        <Checkbox mb={8} label={t('analytics.ana10.active')} {...form.field('active')} />
      </Group>
    </FormFrame>
  );
}
