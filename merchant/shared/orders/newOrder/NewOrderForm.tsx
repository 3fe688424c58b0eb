import { Alert, Anchor, Button, Stack, Text } from '@mantine/core';
import { type KeyboardEvent, useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { CustomerIntelligenceCard } from '../CustomerIntelligenceCard';
import layout from '../orderColumns.module.css';
import { PriorOrdersStrip } from '../PriorOrdersStrip';
import { CustomerPanel } from './customer/CustomerPanel';
import { usePrefilledContact } from './customer/usePrefilledContact';
import { useOrderDraft } from './draft/useOrderDraft';
import { ItemsPanel } from './items/ItemsPanel';
import classes from './NewOrderForm.module.css';
import { MoneyPanel } from './panels/MoneyPanel';
import { NewOrderSidePanels } from './panels/NewOrderSidePanels';
import { useSaveOrder } from './useSaveOrder';

export function NewOrderForm({ contactId }: { contactId: number }) {
  const { t } = useTranslation();
  const order = useOrderDraft((draft) => draft.order);
  const { save, isSaving, failure, dismissFailure } = useSaveOrder();
  usePrefilledContact(contactId);
  const form = useFieldInView();

  /** Ctrl+Enter saves from every field, but not from a dialog on top. */
  function onKeyDown({ key, ctrlKey, metaKey, repeat, currentTarget, target }: KeyboardEvent) {
    const isHere = currentTarget.contains(target as Node);
    if (isHere && key === 'Enter' && (ctrlKey || metaKey) && !repeat) save();
  }

  return (
    <>
      <Stack className={`crm-page ${classes.page}`} onKeyDown={onKeyDown}>
        {failure && (
          <Alert
            color="red"
            className={classes.failure}
            withCloseButton
            closeButtonLabel={t('newUpdate.close')}
            onClose={dismissFailure}
          >
            {failure}{' '}
            {order && (
              <Anchor component={Link} to={`/orders/${order.id}`} inherit>
                <Ltr>{order.invoice_no}</Ltr>
              </Anchor>
            )}
          </Alert>
        )}
        <div className={layout.columns}>
          {/* Changes during or after saving would be lost. */}
          <fieldset ref={form} className={classes.main} disabled={order !== null} inert={isSaving}>
            <CustomerHistory />
            <CustomerPanel />
            <ItemsPanel />
            <MoneyPanel />
            <PageCard title={t('orders.events')}>
              <Text c="dimmed">{t('orders.availableAfterSave')}</Text>
            </PageCard>
          </fieldset>
          <div className={classes.side} inert={isSaving}>
            <NewOrderSidePanels />
          </div>
        </div>
      </Stack>
      <div className={classes.strip}>
        <div className={`crm-page ${layout.columns}`}>
          <div className={classes.actions}>
            <Button component={Link} to="/orders">
              {t('orders.cancel')}
            </Button>
            <Button variant="filled" loading={isSaving} onClick={save}>
              {t('orders.save')}
            </Button>
          </div>
        </div>
      </div>
    </>
  );
}

function CustomerHistory() {
  const phone = useOrderDraft((draft) => draft.phone);
  const orders = useOrderDraft((draft) => draft.priorOrders);
  return <CustomerIntelligenceCard phone={phone} footer={<PriorOrdersStrip orders={orders} />} />;
}

/** The customer's history appears above the phone field while typing, and must not push it out of view. */
function useFieldInView() {
  const form = useRef<HTMLFieldSetElement>(null);
  useEffect(() => {
    const observer = new ResizeObserver(() => {
      const { activeElement: field } = document;
      if (form.current?.contains(field)) field?.scrollIntoView({ block: 'nearest' });
    });
    if (form.current) observer.observe(form.current);
    return () => observer.disconnect();
  }, []);
  return form;
}
