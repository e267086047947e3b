import { Pipe, PipeTransform } from '@angular/core';

/** The steps of a fare rule, each on a line of its own where the style keeps line breaks. */
@Pipe({ name: 'ruleLines' })
export class RuleLinesPipe implements PipeTransform {
  transform(rule: string | null | undefined): string {
    return rule?.replace(/；\s*(?=\S)/g, '；\n') ?? '';
  }
}
