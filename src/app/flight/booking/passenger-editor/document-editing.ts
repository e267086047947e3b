import { signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, distinctUntilChanged, skip, startWith } from 'rxjs';
import { AppRegex } from '@app/core/constants';
import { DocRules } from '@app/shared/format/documents/doc-rules';
import { docsToChoose } from '@app/shared/format/documents/travel-document';
import {
  type DocumentRules,
  type EditedPerson,
  type PassengerDoc,
  applyKind,
  documentOf,
  fillDocument,
  fillExpiryDate,
  fillFromDocNo,
  newDocumentForm,
} from './document-form';

/**
 * The document form of an edited passenger, and whether the name is Chinese or English. Must be created in an
 * injection context.
 */
export class DocumentEditing {
  readonly form = newDocumentForm();
  private readonly isChineseMode = signal(true);
  readonly isCNMode = this.isChineseMode.asReadonly();
  private readonly renaming = new Subject<void>();
  /**
   * Emits when the form may have to show another name, because the kind of document or the language of the
   * name has changed.
   */
  readonly renamed$ = this.renaming.asObservable();
  private rules: DocumentRules;
  /**
   * The nationality that the user chose last, or else the one on file. The form clears its own field when the user
   * selects another kind of document.
   */
  nationality?: string;

  constructor(
    private readonly person: EditedPerson & { readonly passengerName?: string },
    given: Omit<DocumentRules, 'holder'>,
  ) {
    const { form } = this;
    const rules = (this.rules = { ...given, holder: person });
    this.nationality = person.nationality;
    const { docType, docNo, nationality } = form.controls;
    form.setValidators(DocRules.docFormValidator('docType', 'nationality', 'birthday', rules.lastDay));
    fillDocument(form, person, rules);
    this.isChineseMode.set(
      person.passengerName
        ? AppRegex.cnName.test(person.passengerName)
        : DocRules.isChineseNameDoc(person.docType, person.nationality),
    );
    this.isChineseMode.set(this.needsChineseName());

    docType.valueChanges
      // Ignores events without a new kind of document: `valueChanges` also emits when the code sets the same
      // value again.
      .pipe(startWith(docType.value), distinctUntilChanged(), skip(1), takeUntilDestroyed())
      .subscribe(() => {
        applyKind(form, this.rules);
        this.rename(this.needsChineseName());
      });
    nationality.valueChanges.pipe(takeUntilDestroyed()).subscribe(chosen => {
      this.nationality = chosen || this.nationality;
      const isChinese = this.needsChineseName();
      if (isChinese !== this.isCNMode()) this.rename(isChinese);
    });
    docNo.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => {
      fillExpiryDate(form, this.rules);
      fillFromDocNo(form, person);
    });
  }

  /** The selected kind of document, and those of the documents on file. */
  get heldKinds(): readonly string[] {
    return [this.form.getRawValue().docType, ...this.rules.docs.map(({ docType }) => docType)];
  }

  /**
   * Whether the user can choose which name the ticket shows: the Chinese or the English one. Most documents
   * allow only one of them.
   */
  get canSwitchNameMode(): boolean {
    const { docType, nationality } = this.form.getRawValue();
    return DocRules.needsBothNameLanguages(docType, nationality);
  }

  /** Returns the passenger's documents of the kind that is selected in the form, without expired ones. */
  choices(): readonly PassengerDoc[] {
    const { docs, lastDay = '' } = this.rules;
    return docsToChoose(docs, { day: lastDay, kinds: [[this.form.getRawValue().docType]] });
  }

  /** Replaces the documents that the form fills in. Called when the person's record has been saved. */
  useDocs(docs: readonly PassengerDoc[]): void {
    this.rules = { ...this.rules, docs };
  }

  onSwitchNameMode(): void {
    this.rename(!this.isCNMode());
  }

  result(): EditedPerson {
    return documentOf(this.form, this.person);
  }

  private rename(isChinese: boolean): void {
    this.isChineseMode.set(isChinese);
    this.renaming.next();
  }

  private needsChineseName(): boolean {
    const { docType, nationality } = this.form.getRawValue();
    return this.canSwitchNameMode ? this.isCNMode() : DocRules.isChineseNameDoc(docType, nationality);
  }
}
