/*
 * Runs `sanitizeHtml` on pairs of input and expected output. They cover attributes, disguised
 * script URLs, removed elements, the separate content of a template, and values that are returned
 * unchanged.
 */
import { sanitizeHtml } from './sanitize-html';

it.each([
  ['<a href="https://a.cn" onclick="x()" style="color:red">a</a>', '<a href="https://a.cn">a</a>'],
  ['<a href="JavaScript:x()">a</a>', '<a>a</a>'],
  ['<a href="java\n script:x()" id="i">a</a>', '<a id="i">a</a>'],
  ['<style>p{}</style><p class="c">a<script>x()</script></p><iframe src="b"></iframe>', '<p class="c">a</p>'],
  ['<template><img src="a" onerror="x()"></template>', '<template><img src="a"></template>'],
  ['', ''],
  [null, null],
])('cleans %s', (html, expected) => {
  expect(sanitizeHtml(html)).toBe(expected);
});
