const removedElements = 'script, style, iframe, meta, link, object, embed';
const keptAttributes = ['class', 'id', 'href', 'src', 'name', 'slot'];

function clean(root: ParentNode): void {
  root.querySelectorAll(removedElements).forEach(element => element.remove());
  for (const element of root.querySelectorAll('*')) {
    for (const { name, value } of [...element.attributes]) {
      // Browsers skip blanks and control characters inside a scheme, such as "java script:".
      const runsScript = value
        .replace(/[\s\p{Cc}]/gu, '')
        .toLowerCase()
        .includes('javascript:');
      if (runsScript || !keptAttributes.includes(name.toLowerCase())) {
        element.removeAttribute(name);
      }
    }
    if (element instanceof HTMLTemplateElement) {
      clean(element.content);
    }
  }
}

/** Keeps the structure and a few plain attributes. A value that is no text is returned unchanged. */
export function sanitizeHtml<Html>(html: Html): Html | string {
  if (typeof html !== 'string' || !html) {
    return html;
  }
  try {
    // This document has no window, so no script runs and nothing loads while the HTML is parsed.
    const container = document.implementation.createHTMLDocument('').createElement('div');
    container.innerHTML = html;
    clean(container);
    return container.innerHTML;
  } catch (error) {
    console.error(error);
    return '';
  }
}
