import { expect, it } from 'vitest';
import { renderCasinoGamePage } from './casinoGamePage';

it('lets no title or address break out of the page', () => {
  const hostile = `'"><script>alert(1)</script>&`;
  const page = renderCasinoGamePage({ title: hostile, url: `https://games.example/?${hostile}`, closeLabel: 'Close' });
  expect(page).not.toContain('<script>');
  expect(page).toContain('title="&#39;&quot;&gt;&lt;script&gt;alert(1)&lt;/script&gt;&amp;"');
});
