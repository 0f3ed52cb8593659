#pragma once

#include "protocol/records/GuildWars.h"
#include "ui/widgets/effects/Performance.h"

namespace game {

enum class DesignationType : int32_t;
class GuildDesignationObj;
class HeroSDObj;
class SlotRow;

/// A member who has won one of the war's titles.
class PlayerDesignation final : public Component {
    COMPONENT(PlayerDesignation)

public:
    /// Hides itself if `score` is null or the tables lack the title.
    void SetData(const Ref<GuildWarPlayerScoreClient>& score, DesignationType type);
    /// True when the player has won this title.
    bool IsOwn() const;
    void Cheer();

private:
    Handle<GuildDesignationObj> _designation;
    Handle<HeroSDObj> _figure;
    Handle<Label> _name;
    Handle<SlotRow> _rewards;
    Ref<GuildWarPlayerScoreClient> _score;
};

/// The members who have earned a title in a guild war that is over.
class GuildWarDesignationShow final : public Performance {
    COMPONENT(GuildWarDesignationShow)

public:
    using Winner = std::pair<Ref<GuildWarPlayerScoreClient>, DesignationType>;

    static const WindowSetup Setup;
    static void Create(const Array<Winner>& datas, Action<> end = {});
    void SetData(const Array<Winner>& datas);

protected:
    void OnReady() override;

private:
    Array<Handle<PlayerDesignation>> _players;
    Handle<SceneObject> _rewardTip;

    Routine Cheer();
};

}  // namespace game
