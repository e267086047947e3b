/*
 * Tests two functions that produce HTML for display. `removeActiveContent` takes markup and must
 * return harmless markup character for character, while `highlightKeyword` takes plain text,
 * escapes it and wraps the match in a coloured span.
 */
import { highlightKeyword } from './highlight-keyword';
import { removeActiveContent } from './active-content';

it.each([
  '<p style="color: red" class="note">早餐<br>含税</p>',
  '<table><tbody><tr><td colspan="2">退订</td></tr></tbody></table>',
  '<img src="https://pictures.example/a.png" alt="大堂">',
  '<a href="https://hotel.example" target="_blank">官网</a>',
])('leaves %s unchanged', html => expect(removeActiveContent(html)).toBe(html));

// Every sample contains "steal", so one search of the output covers elements, event handlers and
// addresses. Browsers ignore a line break inside a URL scheme, so "java\nscript:" still counts as
// a script address.
it.each([
  '<script>steal()</script>',
  '<img src="x" onerror="steal()">',
  '<a href="java\nscript:steal()">x</a>',
  '<iframe srcdoc="<script>steal()</script>"></iframe>',
  '<svg><animate onbegin="steal()" attributeName="x"></animate></svg>',
  '<form action="https://steal.example"><input></form>',
  '<style>body { background: url(https://steal.example) }</style>',
  '<a href="data:text/html,<script>steal()</script>">x</a>',
])('removes scripts and foreign addresses from %s', html =>
  expect(removeActiveContent(`前${html}后`)).not.toMatch(/steal|script/),
);

it('removes form fields, which could ask for a password', () => {
  const html = '<input><button>密码</button><textarea></textarea><select><option>a</option></select>';
  // Only the tags go: the button's label and the option's text stay.
  expect(removeActiveContent(html)).toBe('密码a');
});

const span = (text: string) => `<span style="color: var(--ion-color-dodgerBlue)">${text}</span>`;
it.each([
  ['上海上海', '上海', false, `${span('上海')}上海`],
  ['Hilton (虹桥)', '(虹', false, `Hilton ${span('(虹')}桥)`],
  ['Hilton', 'hil', false, `${span('hil')}ton`],
  ['Hilton', 'hil', true, 'Hilton'],
  ['<b>A*', '*', false, `&lt;b&gt;A${span('*')}`],
])('in "%s" highlights the keyword "%s"', (text, keyword, caseSensitive, html) => {
  // Only the first match is marked, "(" and "*" are ordinary characters, and the output shows the
  // keyword as typed: "hil" replaces "Hil".
  expect(highlightKeyword(text, keyword, 'dodgerBlue', caseSensitive)).toBe(html);
});
