import { Divider, Group, Text } from '@mantine/core';
import IconInfoCircle from '@tabler/icons-react/icons/IconInfoCircle';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import classes from './party.module.css';

/** The balances between the company and the party. Trade, loans and private expenses are never netted. */
export function Wallet({ id }: { id: number }) {
  const { t } = useTranslation();
  const wallet = useQuery(partyQueries.wallet(id));
  return (
    <PageCard title={t('party.detail.walletTitle')}>
      <Loaded query={wallet}>
        {({ balance, we_owe, they_owe }) => (
          <>
            <Text c="dimmed">{t('party.detail.tradingWalletBalance')}</Text>
            <div className={classes.balance}>
              <MoneyText value={balance} suffix="BDT" />
            </div>
            <Divider my="sm" />
            <div className={classes.figures} style={{ gridTemplateColumns: '1fr 1fr' }}>
              <div>
                <Text size="sm">{t('party.detail.weOweThem')}</Text>
                <div className={`${classes.amount} ${Number(we_owe) > 0 ? classes.owed : ''}`}>
                  <MoneyText value={we_owe} suffix="BDT" />
                </div>
                <Text size="xs" c="dimmed">
                  {t('party.detail.weOweHint')}
                </Text>
              </div>
              <div>
                <Text size="sm">{t('party.detail.theyOweUs')}</Text>
                <div className={`${classes.amount} ${Number(they_owe) > 0 ? classes.due : ''}`}>
                  <MoneyText value={they_owe} suffix="BDT" />
                </div>
                <Text size="xs" c="dimmed">
                  {t('party.detail.theyOweHint')}
                </Text>
              </div>
            </div>
            {(Number(we_owe) > 0 || Number(they_owe) > 0) && (
              <Group gap="xs" mt="sm" wrap="nowrap" align="flex-start" role="note">
                <IconInfoCircle size={18} stroke={1.6} style={{ flex: 'none' }} />
                <Text size="xs" c="dimmed">
                  {t('party.detail.walletHintAlert')}
                </Text>
              </Group>
            )}
          </>
        )}
      </Loaded>
    </PageCard>
  );
}
