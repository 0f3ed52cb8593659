#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/quests/QuestRows.h"
#include "tests/client/Gallery.h"
#include "ui/quests/QuestDesignationInfoWnd.h"
#include "ui/shared/titles/AchievementSortFilterWnd.h"
#include "ui/titles/ChangeDesignationWnd.h"
#include "ui/titles/DesignationGetWnd.h"
#include "ui/titles/GuildDesignationGetWnd.h"
#include "ui/titles/SelectDesignationWnd.h"

using namespace game;

GALLERY(ChangeDesignationWnd) {
    ChangeDesignationWnd::Create({});
}
GALLERY(SelectDesignationWnd) {
    SelectDesignationWnd::Create(7, {}, {});
}
GALLERY(AchievementSortFilterWnd) {
    AchievementSortFilterWnd::Create({}, AchievementSortFilterWnd::UseType::None, {});
}
GALLERY(AchievementSortFilterWnd_Stickers) {
    AchievementSortFilterWnd::Create({}, AchievementSortFilterWnd::UseType::StickersMode, {});
}
GALLERY(DesignationGetWnd) {
    PlayerPrefsManager::SetDesignationGetNew({3004, 3001, 3002});
    DesignationGetWnd::CheckCreate();
}
GALLERY(GuildDesignationGetWnd) {
    GuildDesignationGetWnd::Create({1, 2});
}
GALLERY(QuestDesignationInfoWnd) {
    QuestDesignationInfoWnd::Create(Tables().Quest.Find(3001));
}
