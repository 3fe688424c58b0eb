import { ActionIcon, Alert, Button, SegmentedControl, Select, Switch } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { type StockTrackingMode, stockQueries } from '../../../api/stock/inventory';
import { stockSettingChanges } from '../../../api/stock/stockChanges';
import { StockFailure } from '../shared/StockFailure';
import classes from './stock.module.css';

const MODES = ['off', 'warn', 'enforce'] as const;

/** Settings for how orders, the web store and alerts use the stock, in one strip with collapsible hints. */
export function StockSettings() {
  const { t } = useTranslation();
  const [isOpen, { toggle }] = useDisclosure();
  const push = useQuery(stockQueries.storePush());
  const hasStore = Boolean(push.data && push.data.stores > 0);
  return (
    <div className={classes.settingsArea}>
      <div className={classes.settings} data-open={isOpen || undefined} data-count={hasStore ? 3 : 2}>
        <TrackingSetting />
        {hasStore && push.data && <StorePushSetting {...push.data} />}
        <AlertLanguageSetting />
        <ActionIcon
          className={classes.chevron}
          aria-label={t(isOpen ? 'common.collapse' : 'common.expand')}
          aria-expanded={isOpen}
          onClick={toggle}
        >
          <IconChevronDown size={18} stroke={1.6} />
        </ActionIcon>
      </div>
    </div>
  );
}

interface SettingProps {
  title: string;
  control: ReactNode;
  hint: string;
  /** Shown after the hint. */
  button?: ReactNode;
  children?: ReactNode;
}

function Setting({ title, control, hint, button, children }: SettingProps) {
  return (
    <section className={classes.setting} aria-label={title}>
      <div className={classes.settingHead}>
        <h3>{title}</h3>
        {control}
      </div>
      <div className={classes.hintLine}>
        <p className={classes.hint} dir="auto">
          {hint}
        </p>
        {button}
      </div>
      {children}
    </section>
  );
}

function TrackingSetting() {
  const { t } = useTranslation();
  const tracking = useQuery(stockQueries.tracking());
  const save = useChange(stockSettingChanges.tracking);
  const mode = tracking.data?.mode ?? 'off';
  return (
    <Setting
      title={t('inventory.tracking.title')}
      control={
        <Select
          w={170}
          aria-label={t('inventory.tracking.mode')}
          allowDeselect={false}
          data={MODES.map((value) => ({ value, label: t(`inventory.tracking.${value}`) }))}
          // Empty until loaded, as "off" might be wrong.
          value={tracking.data ? mode : null}
          disabled={!tracking.data || save.isPending}
          onChange={(value) => value && value !== mode && save.press({ mode: value as StockTrackingMode })}
        />
      }
      hint={tracking.data ? t(`inventory.tracking.hint_${mode}`) : ''}
    >
      <StockFailure error={tracking.data ? null : tracking.error} onRetry={tracking.refetch} />
      <StockFailure error={save.error} />
    </Setting>
  );
}

interface StorePush {
  stores: number;
  enabled: boolean;
  tracking_mode: StockTrackingMode;
}

function StorePushSetting({ stores, enabled, tracking_mode }: StorePush) {
  const { t } = useTranslation();
  const [isQueued, setIsQueued] = useState(false);
  const save = useChange(stockSettingChanges.storePush, { onDone: () => setIsQueued(false) });
  const sendAll = useChange(stockSettingChanges.sendAllToStore, {
    onDone: () => setIsQueued(true),
    onFailure: () => setIsQueued(false),
  });
  return (
    <Setting
      title={t('inventory.woo.title')}
      control={
        <Switch
          label={t('inventory.woo.switch')}
          labelPosition="left"
          checked={enabled}
          disabled={save.isPending}
          onChange={(event) => save.press({ enabled: event.currentTarget.checked })}
        />
      }
      hint={t('inventory.woo.hint')}
      button={
        enabled && (
          <Button size="compact-sm" loading={sendAll.isPending} onClick={() => sendAll.press()}>
            {t('inventory.woo.sendAll')}
          </Button>
        )
      }
    >
      {stores > 1 && (
        <Alert color="orange" mt="xs">
          {t('inventory.woo.manyStores')}
        </Alert>
      )}
      {enabled && tracking_mode === 'off' && (
        <Alert color="orange" mt="xs">
          {t('inventory.woo.needsTracking')}
        </Alert>
      )}
      {isQueued && (
        <Alert color="green" mt="xs" role="status">
          {t('inventory.woo.queued')}
        </Alert>
      )}
      <StockFailure error={save.error ?? sendAll.error} />
    </Setting>
  );
}

function AlertLanguageSetting() {
  const { t } = useTranslation();
  const language = useQuery(stockQueries.alertLanguage());
  const save = useChange(stockSettingChanges.alertLanguage);
  const title = t('inventory.alertLanguage.title');
  return (
    <Setting
      title={title}
      control={
        language.data && (
          <SegmentedControl
            size="xs"
            aria-label={title}
            data={[
              { value: 'en', label: 'English' },
              { value: 'bn', label: 'বাংলা' },
            ]}
            value={language.data.language}
            disabled={save.isPending}
            onChange={(value) => save.press({ language: value as 'en' | 'bn' })}
          />
        )
      }
      hint={t('inventory.alertLanguage.hint')}
    >
      <StockFailure error={language.data ? null : language.error} onRetry={language.refetch} />
      <StockFailure error={save.error} />
    </Setting>
  );
}
