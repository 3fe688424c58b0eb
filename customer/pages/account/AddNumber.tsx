import { Button, Card } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { NewNumberForm } from './NewNumberForm';
import { NumberCodeForm } from './NumberCodeForm';

/** Adds a number once a code has proved that it is the consumer's own. */
export function AddNumber() {
  const [step, setStep] = useState<'idle' | 'phone' | 'otp'>('idle');
  const [phone, setPhone] = useState('');
  if (step === 'idle') {
    return (
      <Button
        variant="light"
        style={{ alignSelf: 'start' }}
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={() => setStep('phone')}
        data-testid="add-phone-button"
      >
        Add a new number
      </Button>
    );
  }
  return (
    <Card>
      {step === 'phone' ? (
        <NewNumberForm
          phone={phone}
          onChange={setPhone}
          onSent={(sentTo) => {
            setPhone(sentTo);
            setStep('otp');
          }}
          onCancel={() => setStep('idle')}
        />
      ) : (
        <NumberCodeForm
          phone={phone}
          onChangeNumber={() => setStep('phone')}
          onVerified={() => {
            setPhone('');
            setStep('idle');
          }}
        />
      )}
    </Card>
  );
}
