import { Button, Group, Modal, Text } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { type Kit, stockQueries } from '../../../api/stock/inventory';
import { kitChanges } from '../../../api/stock/stockChanges';
import { ShowIfPermitted } from '../../../frame/Gates';
import { useAuthStore } from '../../../frame/session';
import { ItemCell } from '../shared/ItemCell';
import { StockFailure } from '../shared/StockFailure';
import { KitForm } from './KitForm';

/** Kits: products that are assembled from others when they are sold. */
export function KitsTab() {
  const { t } = useTranslation();
  const canAdjust = useAuthStore(({ permissions }) => permissions.has('feature.adjust_stock'));
  const kits = useQuery(stockQueries.kits());
  const [editor, setEditor] = useState({ opened: false, kit: null as Kit | null });
  const isPhone = useScreenUpTo('phone');
  const remove = useChange(kitChanges.remove);
  const close = () => setEditor((last) => ({ ...last, opened: false }));

  const buttons = (kit: Kit) => (
    <Group gap="xs" justify="flex-end" wrap="nowrap">
      <Button size="xs" onClick={() => setEditor({ opened: true, kit })}>
        {t('inventory.kits.editShort')}
      </Button>
      <Button
        size="xs"
        variant="subtle"
        color="red"
        loading={remove.isPending}
        onClick={() => remove.press({ product_id: kit.product_id, variant_id: kit.variant_id ?? 0 })}
      >
        {t('inventory.kits.remove')}
      </Button>
    </Group>
  );

  return (
    <PageCard>
      <Group justify="space-between" align="start" mb="md">
        <Text size="sm" c="dimmed" maw={820}>
          {t('inventory.kits.hint')}
        </Text>
        <ShowIfPermitted code="feature.adjust_stock">
          <Button
            variant="filled"
            leftSection={<IconPlus size={16} stroke={1.6} />}
            onClick={() => setEditor({ opened: true, kit: null })}
          >
            {t('inventory.kits.new')}
          </Button>
        </ShowIfPermitted>
      </Group>
      <Loaded query={kits}>
        {(all) => (
          <DataTable<Kit>
            rows={all}
            minWidth={560}
            striped={false}
            empty={t('inventory.kits.empty')}
            columns={[
              {
                head: t('inventory.kits.kit'),
                phone: [1, 'start'],
                cell: (kit) => <ItemCell code={kit.sku} nameBn={kit.name_bn} nameEn={kit.name_en} />,
              },
              {
                head: t('inventory.kits.components'),
                phone: [2, 'start'],
                cell: ({ components }) => (
                  <div>
                    {components.map(({ product_id, variant_id, sku, qty }) => (
                      <div key={`${product_id}:${variant_id}`}>
                        <bdi dir="ltr">
                          {Number(qty)} × {sku}
                        </bdi>
                      </div>
                    ))}
                  </div>
                ),
              },
              {
                head: t('inventory.kits.canMake'),
                phone: [1, 'end', 'named'],
                end: true,
                cell: ({ available }) => Number(available),
              },
              ...(canAdjust ? [{ head: '', phone: [3, 'end'] as const, cell: buttons }] : []),
            ]}
          />
        )}
      </Loaded>
      <StockFailure error={remove.error} />
      <Modal
        opened={editor.opened}
        onClose={close}
        size={560}
        fullScreen={isPhone}
        title={t(editor.kit ? 'inventory.kits.edit' : 'inventory.kits.new')}
      >
        <KitForm key={editor.kit?.sku} kit={editor.kit} onClose={close} />
      </Modal>
    </PageCard>
  );
}
