#include "core/Tables.h"
#include "rules/quests/QuestRows.h"
#include "state/extensions/QuestExtensions.h"
#include "tests/client/Gallery.h"
#include "ui/shared/quests/QuestObj.h"

using namespace game;

GALLERY_PAGE(QuestObj) {
    client.Show(R"(<Column size="900 440"><QuestObj/><QuestObj/><QuestObj/><QuestObj/></Column>)");
    const uint32_t ids[] {1002, 3004, 3007, 3103};
    const uint32_t* id = ids;
    for (const Handle<QuestObj>& row : client.Page()->AllBelow<QuestObj>()) {
        row->Initialize(&QuestExtensions::CanGoWnd, {});
        row->SetData(Tables().Quest.Find(*id++));
    }
}
