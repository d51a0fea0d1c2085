import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { addLoadedPackage } from '../../shell/loadPackage.ts';
import { common } from '../../state/common.ts';
import { setup } from '../../state/services.ts';

const COMMON = ['Info', 'Res_Common', 'Res_Common_Uncompress', 'Comp_Common', 'bangzhu', 'Panel_MainCity'];

/** The four steps in which the shared resources are readied, each after its group has been loaded. */
export const resManager = {
  getPreResJsonTxt(): void {
    common.initPreData();
  },

  initPreRes(): void {
    for (const name of COMMON) addLoadedPackage(name);
    // the reconnect dialog must open without the network that is gone
    addLoadedPackage('Panel_Info');
    common.LoadVersionCfg();
    common.LoadNoticeList();
    // the pause for the notice is time enough: a server that tells nothing must not hold up the start
    void common.LoadServerList();
  },

  /** Texts before tables before services: each reads the one before it. */
  getResJsonTxt(): void {
    common.initNexData();
    ConfigProxy.instance.initJson();
    setup();
  },

  initNexRes(): void {
    for (const name of ['GuidLeader', 'Panel_Zhandou', 'Fight_Effects']) addLoadedPackage(name);
  },
};
