import { Environment, type ServerVariable, VersionNotify } from 'contract';
import { computed, observableRef } from 'mobx';
import { BaseState } from '../base';
import { isNewerVersion } from './isNewerVersion';
import { isSupportOnline, type SupportHours } from './supportHours';

export type VariableValues = Partial<Record<ServerVariable, string | null>>;

/** The runtime settings from the back end, and values derived from them. */
export abstract class ServerVariables extends BaseState {
  /** As received. Replaced as a whole, so that views see all values change together. */
  @observableRef accessor variables: VariableValues = {};

  abstract readonly device: { version: string };

  get version() {
    return this.variables.VERSION ?? '';
  }
  get mediaRoot() {
    return this.variables.MEDIA_ROOT ?? '';
  }
  get assetsRoot() {
    return this.variables.ASSETS_ROOT ?? '';
  }
  get wwwRoot() {
    return this.variables.WWW_ROOT ?? '';
  }
  get duprLoginEndpoint() {
    return this.variables.DUPR_LOGIN_ENDPOINT ?? '';
  }
  get duprClubId() {
    return this.variables.DUPR_CLUB_ID ?? '';
  }
  get giphyApiKey() {
    return this.variables.GIPHY_API_KEY ?? '';
  }
  get mqttUri() {
    return this.variables.MQTT_URI ?? '';
  }
  get mqttClientUser() {
    return this.variables.MQTT_CLIENT_USER ?? '';
  }
  get mqttClientPwd() {
    return this.variables.MQTT_CLIENT_PWD ?? '';
  }
  get environment() {
    return this.variables.ENVIRONMENT ?? '';
  }

  get versionNotify() {
    return this.variables.VERSION_NOTIFY?.toUpperCase();
  }

  /** Unix seconds, or null when no maintenance is announced. */
  get maintenanceEndAt(): number | null {
    return Number(this.variables.MAINTENANCE_END_AT) || null;
  }

  @computed get customerSupportTime(): SupportHours[] {
    try {
      const hours = JSON.parse(this.variables.CUSTOMER_SUPPORT_TIME ?? '');
      return Array.isArray(hours) ? hours : [];
    } catch {
      return [];
    }
  }

  get isStagingEnv(): boolean {
    return this.environment === Environment.Staging;
  }

  get versionUpgradeAvailability(): boolean {
    return isNewerVersion(this.version, this.device.version);
  }

  // Not `@computed`, because these depend on the clock.

  get inMaintenance(): boolean {
    return Date.now() < (this.maintenanceEndAt ?? 0) * 1000;
  }

  get isCustomerSupportOnline(): boolean {
    return isSupportOnline(this.customerSupportTime, this.states.filters.activeCommunity?.timezone);
  }

  /** This version may no longer be used. */
  get mustUpgrade(): boolean {
    return this.versionUpgradeAvailability && this.versionNotify === VersionNotify.Block;
  }

  /**
   * A forced upgrade or maintenance blocks the app. An available upgrade takes precedence over maintenance.
   */
  get isClosed(): boolean {
    return this.versionUpgradeAvailability ? this.mustUpgrade : this.inMaintenance;
  }
}
