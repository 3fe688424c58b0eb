import { Select, Textarea, TextInput } from '@mantine/core';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import {
  type SupportTicket,
  supportChanges,
  TICKET_CATEGORIES,
  TICKET_PRIORITIES,
  type TicketCategory,
  type TicketPriority,
} from '../../api/administration/support';
import { useTranslation } from '../../frame/useTranslation';

const EMPTY = {
  subject: '',
  category: 'other' as TicketCategory,
  priority: 'medium' as TicketPriority,
  description: '',
};

export function TicketForm({ onCreated }: { onCreated(ticket: SupportTicket): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: supportChanges.createTicket,
    input: (_, values) => ({
      ...values,
      subject: values.subject.trim(),
      description: values.description.trim(),
    }),
    check: ({ subject, description }) => ({
      subject: subject.trim() ? null : t('support.validation.subjectRequired'),
      description: description.trim() ? null : t('support.validation.descriptionRequired'),
    }),
    onSaved(ticket) {
      form.set(EMPTY);
      onCreated(ticket);
    },
  });
  return (
    <FormFrame form={form} saveText={t('support.createTicket')}>
      <TextInput
        label={t('support.subject')}
        placeholder={t('support.subjectPlaceholder')}
        {...form.field('subject')}
      />
      <Select
        label={t('support.categoryLabel')}
        allowDeselect={false}
        data={TICKET_CATEGORIES.map((value) => ({ value, label: t(`support.category.${value}`) }))}
        {...form.field('category')}
      />
      <Select
        label={t('support.priorityLabel')}
        allowDeselect={false}
        data={TICKET_PRIORITIES.map((value) => ({ value, label: t(`support.priority.${value}`) }))}
        {...form.field('priority')}
      />
      <Textarea
        label={t('support.description')}
        placeholder={t('support.descriptionPlaceholder')}
        rows={3}
        {...form.field('description')}
      />
    </FormFrame>
  );
}
