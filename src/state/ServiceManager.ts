import type { BaseService } from '../shell/BaseService.ts';
import { atLogout } from '../shell/ofPlayer.ts';

type ServiceClass<T extends BaseService = BaseService> = new () => T;

/** The one instance of each service of the player's state, in the order they were made. */
export const ServiceManager = {
  services: new Map<ServiceClass, BaseService>(),

  get<T extends BaseService>(Service: ServiceClass<T>): T | undefined {
    return this.services.get(Service) as T | undefined;
  },

  /** Makes services, then starts every one made so far. */
  add(Services: ServiceClass[]): void {
    for (const Service of Services) {
      const service = new Service();
      this.services.set(Service, service);
      service.onInit();
    }
    for (const service of this.services.values()) service.onStart();
  },

  clearData(): void {
    for (const service of this.services.values()) service.onClearData();
  },
};

atLogout(() => ServiceManager.clearData());
