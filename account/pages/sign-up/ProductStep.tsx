import { Button, Radio, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import type { SignupProduct } from '../../api/signUp';
import { useTexts } from '../../frame/i18n';
import classes from './ProductStep.module.css';

interface ProductStepProps {
  product: SignupProduct | null;
  /** Null means an account without a product. */
  onChosen(product: SignupProduct | null): void;
}

export function ProductStep({ product, onChosen }: ProductStepProps) {
  const t = useTexts();
  const [choice, setChoice] = useState<string | null>(product);
  const options = [
    ['erp', t('signup.erpTitle'), t('signup.erpDescription')],
    ['crm', t('signup.crmTitle'), t('signup.crmDescription')],
    ['account', t('signup.accountOnlyOptionTitle'), t('signup.accountOnlyOptionDesc')],
  ] as const;

  return (
    <>
      <Radio.Group label={t('signup.whichProduct')} value={choice} onChange={setChoice}>
        <Stack gap="xs" mt="xs">
          {options.map(([value, title, description]) => (
            <Radio.Card key={value} value={value} className={classes.option}>
              <Radio.Indicator />
              <div>
                <Text size="sm" fw={600}>
                  {title}
                </Text>
                <Text size="sm" c="dimmed">
                  {description}
                </Text>
              </div>
            </Radio.Card>
          ))}
        </Stack>
      </Radio.Group>
      <Button
        variant="filled"
        fullWidth
        disabled={choice === null}
        onClick={() => onChosen(choice === 'erp' || choice === 'crm' ? choice : null)}
      >
        {t('common.continue')}
      </Button>
    </>
  );
}
