import { Button, Card, Group, Text } from '@mantine/core';
import IconArrowRight from '@tabler/icons-react/icons/IconArrowRight';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import type { ColumnMapping } from '../../api/sales/smartImport';
import { CodeBadge } from './CodeBadge';
import { ConfidenceBadge } from './ConfidenceBadge';
import { mappingStatusColor, mappingStatusLabelKey } from './importDisplay';
import { IGNORED_FIELD, mappingCandidates, mappingConfidencePercent, needsReview } from './importRules';
import classes from './imports.module.css';

interface ImportMappingCardProps {
  column: ColumnMapping;
  fields: readonly { value: string; label: string }[];
  fieldLabel: (key: string | null) => string;
  onChange: (header: string, field: string | null) => void;
  disabled: boolean;
  /** Omits the explanations, for phones. */
  compact: boolean;
}

/** The mapping of a column in the file, with its confidence and the reason. */
export function ImportMappingCard(props: ImportMappingCardProps) {
  const { column, fields, fieldLabel, onChange, disabled, compact } = props;
  const { t } = useTranslation();
  const name = column.uploaded_column || column.source_header;
  const samples = (column.sample_values ?? []).filter(Boolean).slice(0, 3);
  return (
    <Card
      component="li"
      padding="sm"
      className={classes.mapping}
      data-review={needsReview(column) || undefined}
      aria-label={`${name} maps to ${fieldLabel(column.target_field)}`}
    >
      <div>
        <Text size="xs" c="dimmed" fw={600}>
          {t('smartImport.yourFile')}
        </Text>
        <Text fw={600} dir="auto" lineClamp={2} className={classes.typed}>
          {name}
        </Text>
        <Text size="sm" c="dimmed" lineClamp={compact ? 2 : 1}>
          {samples.length > 0 ? (
            <>
              {t('smartImport.samples')}: <bdi>{samples.join(' · ')}</bdi>
            </>
          ) : (
            t('smartImport.noSamples')
          )}
        </Text>
      </div>
      <IconArrowRight size={18} stroke={1.6} className={classes.arrow} aria-hidden />
      <div>
        <Text size="xs" c="dimmed" fw={600}>
          {t('smartImport.brimvale')}
        </Text>
        <Group gap="xs" wrap={compact ? 'wrap' : 'nowrap'}>
          <SearchSelect
            flex={1}
            miw={compact ? '100%' : 0}
            clearable
            data={fields}
            value={column.target_field === IGNORED_FIELD ? null : column.target_field}
            onChange={(field) => onChange(column.source_header, field)}
            placeholder={t('smartImport.notMapped')}
            aria-label={`${t('smartImport.changeMapping')}: ${name}`}
            nothingFoundMessage={t('smartImport.noFieldMatch')}
            disabled={disabled}
          />
          <ConfidenceBadge mapping={column} />
          <CodeBadge
            variant="outline"
            labelKey={mappingStatusLabelKey(column.status)}
            color={mappingStatusColor(column)}
          />
        </Group>
        {!compact && <Reasons column={column} fieldLabel={fieldLabel} />}
        <Suggestion {...props} />
      </div>
    </Card>
  );
}

type Shown = Pick<ImportMappingCardProps, 'column' | 'fieldLabel'>;

function Reasons({ column, fieldLabel }: Shown) {
  const { t } = useTranslation();
  const percent = mappingConfidencePercent(column);
  const candidates = mappingCandidates(column);
  return (
    <>
      {column.match_method && column.match_method !== 'none' && (
        <Text size="sm" c="dimmed">
          {t('smartImport.matchedBecause')}: {column.match_method}
          {percent > 0 && ` · ${percent}%`}
        </Text>
      )}
      {needsReview(column) && candidates.length > 1 && (
        <Text size="sm" c="dimmed">
          {t('smartImport.otherMatches')}:{' '}
          {candidates
            .slice(0, 3)
            .map((one) => `${fieldLabel(one.target_field)} ${mappingConfidencePercent(one)}%`)
            .join(' · ')}
        </Text>
      )}
    </>
  );
}

/** Suggests the most likely field for a column without a mapping. */
function Suggestion({ column, fieldLabel, onChange, disabled }: ImportMappingCardProps) {
  const { t } = useTranslation();
  const suggested = mappingCandidates(column).find(
    ({ target_field: field }) => field && field !== IGNORED_FIELD,
  );
  if (column.status !== 'not_mapped' || !suggested) return null;
  const reason = column.reasons?.find(Boolean) ?? suggested.reasons?.find(Boolean);
  const field = fieldLabel(suggested.target_field);
  return (
    <Group gap="xs" mt={4} justify="space-between">
      <div>
        <Text size="sm">
          {t('smartImport.possibleMatch')}:{' '}
          <Text span inherit fw={600}>
            {field} — {mappingConfidencePercent(suggested)}%
          </Text>
        </Text>
        {reason && (
          <Text size="sm" c="dimmed">
            {t('smartImport.reason')}: {reason}
          </Text>
        )}
      </div>
      <Button
        size="xs"
        variant="light"
        disabled={disabled}
        onClick={() => onChange(column.source_header, suggested.target_field)}
      >
        {t('smartImport.mapToSuggested', { field })}
      </Button>
    </Group>
  );
}
