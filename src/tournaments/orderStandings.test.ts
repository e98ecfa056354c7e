import { orderStandings } from './orderStandings';

test('standings put the ranked-out last and keep the order of equals', () => {
  const rows = [
    { id: 'out', best_score: 10, ranked_out: true },
    { id: 'none' },
    { id: 'five', best_score: 5 },
    { id: 'zero', best_score: 0 },
  ];
  expect(orderStandings(rows).map((row) => row.id)).toEqual(['five', 'none', 'zero', 'out']);
});
