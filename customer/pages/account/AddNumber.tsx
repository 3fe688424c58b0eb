import { Button, Card } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useCodeSentTo } from '../../shared/useCodeSentTo';
import { NewNumberForm } from './NewNumberForm';
import { NumberCodeForm } from './NumberCodeForm';

/** Adds a number once a code has proved that it is the consumer's own. */
export function AddNumber() {
  const [isOpen, setIsOpen] = useState(false);
  const [phone, setPhone] = useState('');
  const [codeSentTo, noteCode] = useCodeSentTo();

  function leaveCode(typed: string) {
    setPhone(typed);
    setIsOpen(typed !== '');
    noteCode();
  }
  if (!isOpen && !codeSentTo) {
    return (
      <Button
        variant="light"
        style={{ alignSelf: 'start' }}
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={() => setIsOpen(true)}
        data-testid="add-phone-button"
      >
        Add a new number
      </Button>
    );
  }
  return (
    <Card>
      {codeSentTo ? (
        <NumberCodeForm
          phone={codeSentTo}
          onChangeNumber={() => leaveCode(codeSentTo)}
          onVerified={() => leaveCode('')}
        />
      ) : (
        <NewNumberForm
          phone={phone}
          onChange={setPhone}
          onSent={noteCode}
          onCancel={() => setIsOpen(false)}
        />
      )}
    </Card>
  );
}
