#pragma once

#include "settings/Prelude.h"

namespace game {

/// A game server that the client can connect to.
struct ConnectionSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"connection.xml"}};

    uint8_t Id = 0;
    Text Name, Host;
    uint16_t Port = 0;
    bool UseWss = false;
    Array<Text> NormalBuyURLs, HBuyURLs, QPLBuyURLs;

    uint8_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(ConnectionSetting)
};

}  // namespace game
