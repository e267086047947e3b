export interface TextBox {
  words: string;
  maxWidth: number;
  padding: number;
  lines: number;
  fontSize: number;
  scaleFontSize: boolean;
}

export interface FittedText {
  text: string;
  fontSize: number;
}

const smallestFont = 10;

/** Shortens a text so that it fits into the box, or reduces its font size if `scaleFontSize` is set. */
export function fitText(box: TextBox, measure: (text: string, fontSize: number) => number): FittedText {
  const fontSize = Math.max(smallestFont, box.fontSize);
  const text = box.words;
  if (!text) return { text: '', fontSize };
  const capacity = (box.maxWidth - 2 * box.padding) * box.lines;
  const width = capacity > 0 ? measure(text, fontSize) : 1;
  if (width < capacity) return { text, fontSize };
  const ratio = Math.max(0, capacity) / width;
  if (box.scaleFontSize) return { text, fontSize: Math.max(smallestFont, fontSize * ratio) };
  const keep = Math.max(3, Math.round(ratio * text.length));
  return { text: text.slice(0, keep - 3) + '...', fontSize };
}
