#pragma once

#include "core/Window.h"

namespace protocol {
struct DamageBattlePlayerAllRanking;
}  // namespace protocol

namespace game {

struct DamageBattleSetting;

/// Tells about the attacks on a boss: how many are left today, and how many were bought.
class DamageBattleCheckTicketWnd final : public Window {
    COMPONENT(DamageBattleCheckTicketWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfData);
    void SetData(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>& selfData);

private:
    Handle<Label> _content, _count, _bought;
};

}  // namespace game
