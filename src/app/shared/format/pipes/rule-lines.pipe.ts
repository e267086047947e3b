import { Pipe, PipeTransform } from '@angular/core';

/** The steps of a fare rule, one a line where line breaks are kept. */
@Pipe({ name: 'ruleLines' })
export class RuleLinesPipe implements PipeTransform {
  transform(rule: string | null | undefined): string {
    return rule?.replace(/；\s*(?=\S)/g, '；\n') ?? '';
  }
}
