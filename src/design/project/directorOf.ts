import type { Project } from '@/api/projectGzApi'

/** Who looks after a project: whom it was handed over to, else whoever has led it. */
export const directorOf = (project?: Project) =>
  project?.directorUser ?? {
    userName: project?.projectDirectorName,
    phonenumber: project?.projectDirectorPhone,
  }
