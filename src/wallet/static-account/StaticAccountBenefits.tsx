import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { IconNote } from '@/kit/controls/IconNote';
import { ListRow } from '@/kit/controls/ListRow';
import { space } from '@/kit/theme/tokens';

const BENEFITS = [
  {
    icon: 'flash',
    title: 'Instant top-ups',
    subtitle:
      'Send from any bank app, internet banking or USSD — your wallet is credited the moment your bank sends it.',
  },
  {
    icon: 'repeat',
    title: 'Same number every time',
    subtitle: 'Save it once as a beneficiary. No new account details to copy for each deposit.',
  },
  {
    icon: 'calculator',
    title: 'Any amount, any time',
    subtitle: 'No exact amount to match and no expiry — we credit exactly what arrives, even when Brevanto is closed.',
  },
] as const;

export function StaticAccountBenefits({ onContinue }: { readonly onContinue: () => void }) {
  return (
    <>
      <AppText variant="title" size={20} header>
        Your own Brevanto account number
      </AppText>
      <Card padding={space.xs} gap={0}>
        {BENEFITS.map((benefit) => (
          <ListRow key={benefit.title} iconColor="cta" {...benefit} />
        ))}
      </Card>
      <IconNote icon="lock-closed" tint="success">
        {
          "CBN requires a BVN to open a personal account number. It can't be used to see your balance or move your money, and Brevanto keeps only the last 4 digits."
        }
      </IconNote>
      <Button label="Get my account number" onPress={onContinue} />
    </>
  );
}
