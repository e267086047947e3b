const colours = ['#c8102e', '#1d5fbf', '#0a7d5a', '#b45f06', '#6a3fa0', '#00758f', '#9c2f5f'];

/** A stand-in for the picture host: the airline's two letters on a colour of its own. */
export function airlineLogo(code: string): string {
  const letters = code.replace(/[^A-Z0-9]/gi, '').slice(0, 2);
  const colour = colours[(letters.charCodeAt(0) * 7 + letters.charCodeAt(1)) % colours.length] ?? colours[0];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><circle cx="16" cy="16" r="16" fill="${colour}"/><text x="16" y="21" fill="#fff" font-family="sans-serif" font-size="14" font-weight="700" text-anchor="middle">${letters}</text></svg>`;
}
