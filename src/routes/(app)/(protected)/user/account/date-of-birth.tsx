import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function AccountDateOfBirthRoute() {
  return <ComingSoon title="Date of birth" picture="safety" />;
}
