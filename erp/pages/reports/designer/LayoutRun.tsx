import { Anchor, Modal } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { type ReportLayout, type ReportLayoutRun, reportQueries } from '../../../api/books/reports';
import { useTranslation } from '../../../frame/useTranslation';
import { reportPaths } from '../../../shared/figures/reportPaths';
import { MoneyText } from '../../../shared/MoneyText';
import classes from './designer.module.css';

type Row = ReportLayoutRun['rows'][number];

/** The current result of a layout. */
export function LayoutRun({ layout, onClose }: { layout: ReportLayout; onClose(): void }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const run = useQuery({ ...reportQueries.layoutRun(layout.id), refetchOnMount: 'always' });
  const accountOf = ({ seq, row_type }: Row) =>
    row_type === 'account' ? layout.rows.find((row) => row.seq === seq)?.ref_id : null;
  return (
    <Modal
      opened
      title={`${t('reportDesigner.modal.runTitle')}: ${layout.name}`}
      size={860}
      fullScreen={isPhone}
      onClose={onClose}
    >
      <Loaded query={run} skeleton={t('common.loading')}>
        {({ rows }) => (
          <DataTable
            minWidth={320}
            rows={rows}
            columns={[
              { head: t('common.field.code'), width: 96, cell: ({ row_type }) => row_type },
              {
                head: t('common.field.name'),
                phone: [1, 'start'],
                cell: (row) => {
                  const account = accountOf(row);
                  return (
                    <span className={classes.caption} data-type={row.row_type} dir="auto">
                      {account ? (
                        <Anchor component={Link} to={reportPaths.balance(account)} inherit>
                          {row.caption}
                        </Anchor>
                      ) : (
                        row.caption
                      )}
                    </span>
                  );
                },
              },
              {
                head: t('common.field.amount'),
                phone: [1, 'end'],
                end: true,
                cell: ({ row_type, amount }) => (
                  <span className={classes.amount} data-type={row_type}>
                    <MoneyText isExact value={amount} />
                  </span>
                ),
              },
            ]}
          />
        )}
      </Loaded>
    </Modal>
  );
}
