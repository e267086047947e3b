const removedElements = 'script, style, iframe, meta, link, object, embed';
const keptAttributes = ['class', 'id', 'href', 'src', 'name', 'slot'];

function clean(root: ParentNode): void {
  root.querySelectorAll(removedElements).forEach(element => element.remove());
  for (const element of root.querySelectorAll('*')) {
    for (const { name, value } of [...element.attributes]) {
      // Browsers ignore blanks and control characters in a URL scheme, so "java script:" would run, too.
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

/**
 * Removes scripts, embedded content and most attributes from HTML. Values that aren't texts are returned
 * unchanged.
 */
export function sanitizeHtml<Html>(html: Html): Html | string {
  if (typeof html !== 'string' || !html) {
    return html;
  }
  try {
    // In a separate document, the HTML can't run scripts or load files while it is parsed.
    const container = document.implementation.createHTMLDocument('').createElement('div');
    container.innerHTML = html;
    clean(container);
    return container.innerHTML;
  } catch (error) {
    console.error(error);
    return '';
  }
}
