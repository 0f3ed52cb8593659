#pragma once

#include "core/Doors.h"
#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Guides.h"
#include "rules/guides/GuideRows.h"
#include "server/GameServer.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/battle/BattleClient.h"
#include "ui/battle/ends/BattleLoseShow.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

/// For battles that are played until the player has left them. The home scene and the stories are not opened, only noted.
class EndingClient : public TestClient {
protected:
    static constexpr uint32_t kEasyStage = 10102;

    static inline int Exits = 0;  // how often the home scene was asked for
    static inline BattleOutcome Outcome;
    static inline Array<uint32_t> Stories;
    Handle<BattleWnd> Wnd;

    explicit EndingClient(const ClientOptions& options = {}) : TestClient(options) {
        Exits = 0;
        Outcome = {};
        Stories = {};
        Doors::MainScene.Connect([](Ref<ReturnTarget> back, Action<>) {
            ++Exits;
            // The panels go with the old scene.
            if (const auto report = World::FindFirst<BattleReport>()) report->Object().Destroy();
            if (const auto defeat = World::FindFirst<BattleLoseShow>()) defeat->Object().Destroy();
            GData::PermanentControl->OutSoliderMask();
            if (back) back->Reopen();
        });
        Doors::Story.Connect([](uint32_t group, int, Action<> end) {
            Stories.Add(group);
            end();
        });
        PlayerPrefsManager::SkillShowSkip.Set(true);
        PlayerPrefsManager::BattleSpeed.Set(3);
    }

    void Begin(BattleEntry entry) {
        entry.Back = ReturnTo(+[](const BattleOutcome& outcome) { Outcome = outcome; });
        Wnd = OpenBattle(*this, entry);
        PassOpening(*this, Wnd);
    }

    /// Lets the battle play itself until it is decided.
    void PlayByItself(const BattleEntry& entry) {
        PlayerPrefsManager::AutoBattle.Set(true);
        Begin(entry);
        PlayToEnd(*this, Wnd);
        Settle();
    }

    /// Waits for the battle after this one and lets it play until it is decided.
    void PlayNext() {
        ASSERT_TRUE(PassUntil([&] { return !Wnd && World::FindFirst<BattleWnd>(); }, 12));
        Wnd = World::FindFirst<BattleWnd>();
        PassOpening(*this, Wnd);
        PlayToEnd(*this, Wnd);
        Settle();
    }

    void StartTutorial() {
        // Steps that only hide what the tutorial shows.
        Array<GuideSetting> rows;
        for (uint32_t id = 1; id <= 5; ++id) rows.Add({.Id = id, .GroupId = 1, .CallFunction = "Battle1_Round1_GuideEnd"});
        game::Fill(Service<GameSettingContext>().Guide, rows);
        GuideWnd::Create(MainGuideFlagType::Battle_1, {});
        Settle();
    }

    Text Alert() { return TextOf<AlertWnd>("_commentText"); }

    /// The battle is gone, the home scene was asked for once, and nothing is left locked or paused.
    bool HasLeft() {
        PassUntil([&] { return !Wnd; }, 3);
        Pass(0.6);
        return !Wnd && Exits == 1 && !BattleWnd::IsBattleOpen && Clock::Scale() == 1 && GData::EscapeManager->EventCount() == 0;
    }
};

}  // namespace game
