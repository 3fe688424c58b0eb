import { Alert, Button } from '@mantine/core';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { confirmationChanges, confirmationQueries } from '../../api/orders/confirmations';
import { ShowIfPermitted } from '../../frame/Gates';
import classes from './ClaimNextCall.module.css';
import { callRouterState } from './callRouterState';

/** On phones the button is fixed, so the alert may be outside of the visible part of the list. */
const scrollToAlert = (alert: HTMLElement | null) => alert?.scrollIntoView({ block: 'nearest' });

/** The page's main action: next to the tabs, or fixed to the bottom on phones. */
export function ClaimNextCall() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [isQueueEmpty, setIsQueueEmpty] = useState(false);
  const queue = useQuery(confirmationQueries.queue());

  const claim = useChange(confirmationChanges.claimNext, {
    onDone({ item }) {
      setIsQueueEmpty(item === null);
      if (item) navigate(`/orders/${item.entity_id}`, { state: callRouterState(item) });
    },
  });

  if (queue.error) return null;
  return (
    <>
      <ShowIfPermitted code="feature.confirm_order">
        <Button
          variant="filled"
          className={classes.claim}
          leftSection={<IconPhone size={16} stroke={1.6} />}
          loading={claim.isPending}
          onClick={() => claim.press()}
        >
          {t('confirmations.claimNext')}
        </Button>
      </ShowIfPermitted>
      <div className={classes.outcome}>
        <FailureAlert error={claim.error} />
        {isQueueEmpty && !claim.isPending && !claim.error && (
          <Alert color="blue" ref={scrollToAlert} style={{ scrollMarginBlock: 84 }}>
            {t('confirmations.queueEmptyClaim')}
          </Alert>
        )}
      </div>
    </>
  );
}
