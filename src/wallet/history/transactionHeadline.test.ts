import { transactionHeadline } from './transactionHeadline';

test.each([
  ['PENDING', ['done', 'failed', 'current', 'upcoming'], 'step 2', 'warning'],
  ['REFUNDED', ['done', 'failed', 'done'], 'step 1', 'dangerBright'],
  ['COMPLETED', ['done', 'done'], 'step 1', 'successBright'],
  ['MANUAL_IN_PROGRESS', [], 'Being sent', 'warning'],
  ['INSUFFICIENT_FLOAT', [], 'Waiting to send', 'warning'],
  ['REFUNDED', [], 'Refunded', 'accentBlue'],
  [undefined, [], 'In progress', 'cream'],
])('%s with the steps %j reads "%s"', (status, states, text, colorKey) => {
  const steps = states.map((state, index) => ({ key: String(index), state, title: `step ${index}` }));
  expect(transactionHeadline(status, steps)).toEqual({ text, colorKey });
});
