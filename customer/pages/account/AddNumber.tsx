import { Button, Card } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { NewNumberForm } from './NewNumberForm';
import { NumberCodeForm } from './NumberCodeForm';

interface NewNumber {
  step: 'idle' | 'phone' | 'otp';
  phone: string;
}

const NOTHING: NewNumber = { step: 'idle', phone: '' };

/** Adds a phone number after it was verified with a code. */
export function AddNumber() {
  // Kept over a reload, since phones may discard the page while the code is read in another app.
  const [{ step, phone }, setNumber] = usePersistedState('new number', NOTHING);
  if (step === 'idle') {
    return (
      <Button
        variant="light"
        style={{ alignSelf: 'start' }}
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={() => setNumber({ step: 'phone', phone })}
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
          onChange={(typed) => setNumber({ step, phone: typed })}
          onSent={(sentTo) => setNumber({ step: 'otp', phone: sentTo })}
          onCancel={() => setNumber({ step: 'idle', phone })}
        />
      ) : (
        <NumberCodeForm
          phone={phone}
          onChangeNumber={() => setNumber({ step: 'phone', phone })}
          onVerified={() => setNumber(NOTHING)}
        />
      )}
    </Card>
  );
}
