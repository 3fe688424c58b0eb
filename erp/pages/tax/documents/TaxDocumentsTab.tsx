import { Alert, Button, Group, Select, SimpleGrid, Stack, Text, Textarea, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type ChangeEvent, type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { getChoices } from '../../../../common/office/form/getChoices';
import { focusInvalidField } from '../../../../common/office/form/useFieldValidity';
import { Ltr } from '../../../../common/office/Ltr';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { useToday } from '../../../../common/values/useToday';
import {
  type NewTaxDocument,
  type TaxDocument,
  type TaxDocumentPreview,
  taxChanges,
  taxQueries,
} from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { DateField } from '../../../shared/DateField';
import { IdSelect } from '../../../shared/pickers/IdSelect';
import { PartySelect } from '../../../shared/pickers/PartySelect';
import { TaxCodeSelect } from '../../../shared/pickers/TaxCodeSelect';
import { Simulation } from './Simulation';
import { NEW_TAX_DOCUMENT, sentTaxDocument, type TaxDocumentForm, taxDocumentErrors } from './taxDocument';

/** One sale or purchase for the tax register, outside invoices and bills. */
export function TaxDocumentsTab() {
  const { t } = useTranslation();
  const positions = useQuery(taxQueries.fiscalPositions());
  const today = useToday();
  const [typed, setForm] = usePersistedState('tax document', NEW_TAX_DOCUMENT, () => isSaved);
  /**
   * The submitted values with their date. The default date doesn't change until the form is edited, so that a draft
   * saved before midnight is still recognised when it is posted afterwards.
   */
  const [pressed, setPressed] = useState<{ typed: TaxDocumentForm; day: string }>();
  const form = { ...typed, doc_date: typed.doc_date || (pressed?.typed === typed ? pressed.day : today) };
  const [isTried, setIsTried] = useState(false);
  const [preview, setPreview] = useState<TaxDocumentPreview>();
  /** The last saved document, with its request body. */
  const [last, setLast] = useState<{ document: TaxDocument; sent: string }>();

  const simulate = useChange(taxChanges.simulateTaxDocument, {
    onDone(response) {
      setPreview(response);
      showSuccessToast(t('tax.documents.previewGenerated'));
    },
  });
  const post = useChange(taxChanges.postTaxDocument, {
    onDone(document) {
      setLast((current) => current && { ...current, document: { ...current.document, ...document } });
      showSuccessToast(t('tax.documents.posted'));
    },
  });
  /** The last button that was clicked. Only its error is shown. */
  const [step, setStep] = useState('');
  const create = useChange(taxChanges.createTaxDocument, {
    onDone(document, input) {
      setLast({ document, sent: JSON.stringify(input) });
      if (step === 'post') post.press(document.id);
      else showSuccessToast(t('tax.documents.draftSaved'));
    },
  });

  const errors = taxDocumentErrors(form);
  const ready = Object.keys(errors).length === 0 ? sentTaxDocument(form) : null;
  const isSaved: boolean = last?.sent === JSON.stringify(ready);
  const set = (changes: Partial<TaxDocumentForm>) => setForm((current) => ({ ...current, ...changes }));
  const errorOf = (name: keyof TaxDocumentForm) => {
    const error = isTried && errors[name];
    return error && t(error);
  };
  const text = (name: 'unit' | 'hs_code' | 'mushak_challan_no' | 'description' | 'memo') => ({
    value: form[name],
    error: errorOf(name),
    onChange: (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      set({ [name]: event.currentTarget.value }),
  });

  function send(press: (document: NewTaxDocument) => void) {
    setIsTried(true);
    if (ready) press(ready);
    else showErrorToast(t('tax.documents.validation.formIncomplete'));
  }
  const save = (andPost: boolean) =>
    send((document) => {
      setPressed({ typed, day: document.doc_date });
      // If a draft was saved but not posted, posts that one instead of creating another.
      if (andPost && isSaved && last?.document.status === 'draft') post.press(last.document.id);
      else create.press(document);
    });
  const isSaving = create.isPending || post.isPending;
  const failure = step === 'preview' ? simulate.error : (create.error ?? (step === 'post' && post.error));

  function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    if (focusInvalidField(event)) return;
    const { value: step } = (event.nativeEvent as SubmitEvent).submitter as HTMLButtonElement;
    setStep(step);
    if (step === 'preview') send(simulate.press);
    else save(step === 'post');
  }

  return (
    <Stack className="erp-page">
      <PageCard>
        <Text size="sm" c="dimmed" mb="md">
          {t('tax.documents.description')}
        </Text>
        <form noValidate onSubmit={submit}>
          <SimpleGrid cols={{ base: 1, xs: 2, md: 3 }}>
            <Select
              label={t('common.field.type')}
              data={(['sale', 'purchase'] as const).map((type) => ({
                value: type,
                label: t(`tax.documents.docTypeOptions.${type}`),
              }))}
              value={form.doc_type}
              onChange={(type) => type && set({ doc_type: type as TaxDocumentForm['doc_type'] })}
            />
            <DateField
              label={t('common.field.date')}
              value={form.doc_date}
              error={errorOf('doc_date')}
              onChange={(doc_date) => set({ doc_date })}
            />
            <PartySelect
              required
              label={t('common.field.party')}
              value={form.party_id}
              onChange={(party_id) => set({ party_id })}
              error={errorOf('party_id')}
            />
            <IdSelect
              label={t('tax.documents.labels.fiscalPositionOptional')}
              choices={(positions.data ?? []).map(({ id, code, name }) => ({
                id,
                label: `${code} — ${name}`,
              }))}
              value={form.fiscal_position_id}
              onChange={(fiscal_position_id) => set({ fiscal_position_id })}
              {...getChoices(positions).field}
            />
            <TaxCodeSelect
              required
              isDashed
              label={t('common.field.taxCode')}
              value={form.tax_code_id}
              onChange={(tax_code_id) => set({ tax_code_id })}
              error={errorOf('tax_code_id')}
            />
            <NumberField
              decimals={3}
              label={t('common.field.quantity')}
              placeholder="1"
              value={form.qty}
              error={errorOf('qty')}
              onChange={(qty) => set({ qty })}
            />
            <NumberField
              required
              label={t('tax.documents.labels.unitPrice')}
              value={form.unit_price}
              error={errorOf('unit_price')}
              onChange={(unit_price) => set({ unit_price })}
            />
            <TextInput label={t('tax.documents.labels.unit')} {...text('unit')} />
            <TextInput dir="ltr" label={t('tax.documents.labels.hsCode')} {...text('hs_code')} />
            <TextInput
              dir="ltr"
              label={t('tax.documents.labels.mushakChallanNoOptional')}
              {...text('mushak_challan_no')}
            />
            <TextInput label={t('common.field.description')} {...text('description')} />
            <Textarea autosize label={t('common.field.memo')} {...text('memo')} />
          </SimpleGrid>
          <Group mt="md">
            <Button type="submit" value="preview" loading={simulate.isPending}>
              {t('tax.documents.buttons.preview')}
            </Button>
            <Button type="submit" value="draft" loading={isSaving}>
              {t('tax.documents.buttons.saveDraft')}
            </Button>
            <Button type="submit" value="post" variant="filled" loading={isSaving}>
              {t('tax.documents.buttons.postNow')}
            </Button>
          </Group>
        </form>
        <Stack mt="md" gap="sm">
          <FailureAlert error={failure} />
          {last && (
            <Alert color="teal" title={t('tax.documents.lastResultTitle')}>
              <Ltr>
                {t('tax.documents.lastResult', {
                  id: last.document.id,
                  status: t(`common.option.${last.document.status}`),
                  taxTotal: last.document.tax_total,
                  jeId: last.document.journal_entry_id ?? '—',
                  docNo: last.document.doc_no ?? '',
                })}
              </Ltr>
            </Alert>
          )}
        </Stack>
      </PageCard>
      {preview && <Simulation preview={preview} />}
    </Stack>
  );
}
