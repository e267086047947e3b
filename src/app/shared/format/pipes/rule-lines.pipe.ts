import { Pipe, PipeTransform } from '@angular/core';

/** Puts each part of a fare rule on its own line. The element needs a style that keeps line breaks. */
@Pipe({ name: 'ruleLines' })
export class RuleLinesPipe implements PipeTransform {
  transform(rule: string | null | undefined): string {
    return rule?.replace(/；\s*(?=\S)/g, '；\n') ?? '';
  }
}
