#include "ui/items/TreasureInfoWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void TreasureInfoWnd::Create(Row<ItemSetting> itemXml) {
    NotBuiltYet("TreasureInfoWnd");
}

void TreasureInfoWnd::Create(const Text& content, uint32_t treasureId) {
    NotBuiltYet("TreasureInfoWnd");
}

}  // namespace game
