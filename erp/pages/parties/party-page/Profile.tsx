import { Anchor, Group } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { toTelNumber } from '../../../../common/office/values/phones';
import { type Party, partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { StatusBadge } from '../../../shared/StatusBadge';
import { partyRoleLabel } from '../shared/partyRoles';
import classes from './party.module.css';

export function Profile({ party }: { party: Party }) {
  const { t } = useTranslation();
  const wallet = useQuery(partyQueries.wallet(party.id));
  const { phone, email, tax_id, credit_limit, payment_terms_days, roles } = party;
  return (
    <PageCard
      title={t('party.detail.profileTitle')}
      end={
        <>
          {!party.active && <StatusBadge status="archived" label={t('party.status.archived')} />}
          {wallet.data?.red_badge && <StatusBadge status="error" label={t('party.detail.redFlagBadge')} />}
          {party.credit_hold && <StatusBadge status="on_hold" label={t('party.detail.creditHoldBadge')} />}
        </>
      }
    >
      <dl className={classes.facts}>
        <dt>{t('party.detail.phoneLabel')}</dt>
        <dd>
          {phone ? (
            <Anchor inherit href={`tel:${toTelNumber(phone)}`}>
              <Ltr>{phone}</Ltr>
            </Anchor>
          ) : (
            '—'
          )}
        </dd>
        <dt>{t('party.detail.emailLabel')}</dt>
        <dd>
          {email ? (
            <Anchor inherit href={`mailto:${email}`}>
              <Ltr>{email}</Ltr>
            </Anchor>
          ) : (
            '—'
          )}
        </dd>
        <dt>{t('party.detail.taxIdLabel')}</dt>
        <dd>
          <Ltr>{tax_id || '—'}</Ltr>
        </dd>
        <dt>{t('party.detail.creditLimitLabel')}</dt>
        <dd>
          {credit_limit === null ? (
            t('party.detail.noCreditLimit')
          ) : (
            <MoneyText value={credit_limit} suffix="BDT" />
          )}
        </dd>
        <dt>{t('party.detail.paymentTermsLabel')}</dt>
        <dd>
          {payment_terms_days ?? '—'} {t('party.detail.daysSuffix')}
        </dd>
        <dt>{t('party.detail.rolesLabel')}</dt>
        <dd>
          {roles.length === 0 ? (
            <StatusBadge
              status="warning"
              h="auto"
              style={{ whiteSpace: 'normal' }}
              label={t('party.detail.noRolesHint', { role: partyRoleLabel('customer') })}
            />
          ) : (
            <Group gap={4}>
              {roles.map((role) => (
                <StatusBadge key={role} status="info" label={partyRoleLabel(role)} />
              ))}
            </Group>
          )}
        </dd>
      </dl>
    </PageCard>
  );
}
