/*
 * Lets the user search the projects page by page and choose one. The paged list calls the loader
 * with a keyword and a position, and the loader turns the gateway's answer into a numbered page.
 * The choice travels through `ProjectService` to the page that listens there, after which this
 * page goes back.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkCircle } from 'ionicons/icons';
import { map } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { PagedList, numberedPage } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ProjectHttpService } from '../project-http.service';
import { ProjectService } from '../project.service';
import type { Project } from '../../records';

const pageSize = 20;

@Component({
  selector: 'app-project-list',
  imports: [
    IonContent,
    IonIcon,
    OrvoSearchBarComponent,
    PagedListComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './project-list.page.html',
  styleUrl: './project-list.page.scss',
})
export class ProjectListPage {
  private readonly http = inject(ProjectHttpService);
  private readonly projects = inject(ProjectService);
  private readonly router = inject(RouterService);
  private hasChosen = false;

  /**
   * Read once, when the page is created. The opening page must therefore set the default project
   * before it navigates here.
   */
  protected readonly preselectedId = this.projects.getDefaultProjectId();
  /**
   * Without an `after` value the page number is 1. Spreading an empty keyword adds no property, so
   * the request then has no `nameLike`.
   */
  protected readonly list = new PagedList<Project>(({ keyword, after: pageNumber = 1 }) =>
    this.http
      .getProjectPage({ pageNumber, pageSize, ...(keyword && { nameLike: keyword }) })
      .pipe(map(answer => numberedPage(pageNumber, answer))),
  );

  constructor() {
    addIcons({ checkmarkCircle });
    this.list.search();
  }

  protected choose(project: Project): void {
    // A second tap while the page closes would send another project and go back one page too many.
    if (this.hasChosen) return;
    this.hasChosen = true;
    this.projects.updateSelectProject(project);
    void this.router.back();
  }
}
