export { escapeHtml } from '@app/core/feedback/escape-html';
