import { Button, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { type FormEvent, useState } from 'react';
import { useSearchParams } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import {
  confirmCrmLink,
  confirmCustomerLink,
  confirmErpLink,
  confirmModuleLink,
  confirmTesselLink,
  requestCustomerLinkOtp,
} from '../../api/productLinks';
import { useTexts } from '../../frame/i18n';
import { openProduct } from '../../shared/products/openProduct';
import { SETUP_PARAMETER } from '../../shared/products/setUpPath';
import type { Actions } from '../../shared/useActions';
import { useVerificationRedirect } from '../../shared/useVerificationRedirect';
import classes from './MainAction.module.css';
import { MATCH_LIST_ID } from './MatchList';
import { ACTION_LABELS, mainAction, type ProductAction, type ProductDetail } from './productDetail';

interface MainActionProps {
  detail: ProductDetail;
  actions: Actions;
}

function open({ kind, code, crmLinks: [workspace] }: ProductDetail): Promise<void> {
  if (kind === 'module') return openProduct({ module: code });
  if (kind !== 'crm') return openProduct(kind);
  return workspace ? openProduct({ crm: workspace.tenant_id }) : Promise.resolve();
}

async function link({ kind, code, crmMatches: [match] }: ProductDetail): Promise<void> {
  if (kind === 'module') await confirmModuleLink(code);
  else if (kind === 'erp') await confirmErpLink();
  else if (kind === 'tessel') await confirmTesselLink();
  else if (match) await confirmCrmLink(match.tenant_id);
}

/** The page's main button: opens the product, links it or sets it up. */
export function MainAction({ detail, actions }: MainActionProps) {
  const t = useTexts();
  const verifyFirst = useVerificationRedirect();
  const [, setQuery] = useSearchParams();
  const [codeRequested, setCodeRequested] = useState(false);
  const [code, setCode] = useState('');
  const action = mainAction(detail, codeRequested);
  const asksForCode = action === 'confirm-code';

  const say = (message: string) => notifications.show({ title: detail.name, message, color: 'gray' });

  const steps: Record<ProductAction, () => unknown> = {
    open: () => actions.run('main', () => open(detail).catch(verifyFirst)),
    link: () => actions.run('main', () => link(detail)),
    'request-code': async () => setCodeRequested(await actions.run('main', requestCustomerLinkOtp)),
    'confirm-code': () =>
      actions.run('main', async () => {
        await confirmCustomerLink(code.trim());
        setCodeRequested(false);
        setCode('');
      }),
    'choose-match': () =>
      document.getElementById(MATCH_LIST_ID)?.scrollIntoView({ behavior: 'smooth', block: 'center' }),
    'set-up': () => setQuery({ [SETUP_PARAMETER]: '1' }),
    'nothing-found': () => say(t('accountHome.noLinkedAccountYet')),
    'coming-soon': () => say(t('accountHome.comingSoon')),
  };

  function submit(event: FormEvent) {
    event.preventDefault();
    void steps[action]();
  }

  return (
    <form onSubmit={submit} className={classes.bar}>
      {asksForCode && (
        <TextInput
          aria-label={t('accountHome.customerOtpPlaceholder')}
          placeholder={t('accountHome.customerOtpPlaceholder')}
          inputMode="numeric"
          autoComplete="one-time-code"
          autoFocus
          value={code}
          onChange={(event) => setCode(event.currentTarget.value)}
        />
      )}
      <FailureAlert error={actions.failure} />
      <Button
        type="submit"
        variant="filled"
        loading={actions.busy === 'main'}
        disabled={asksForCode && !code.trim()}
      >
        {t(ACTION_LABELS[action])}
      </Button>
    </form>
  );
}
