#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// A chest at one goal of the guild's donations.
class GuildDonateChest final : public Component {
    COMPONENT(GuildDonateChest)

public:
    /// Returns true when the chest was closed and is open now.
    bool SetOpen(bool open);
    void PlayOpening(bool shown) { _par->Show(shown); }

private:
    Handle<SceneObject> _close, _open, _par;
};

/// The guild's donations of one day: a bar with a chest at each goal.
class GuildDonateVal final : public Component {
    COMPONENT(GuildDonateVal)

public:
    /// With `showsOpening`, an effect plays on the bar and on the last chest that this call opens.
    void SetData(int64_t donated, bool showsOpening = false);

private:
    float _parAniTime = 1.5f;
    Handle<SceneObject> _par;
    Handle<Image> _val;
    Array<Handle<GuildDonateChest>> _treasureIcons;

    Routine PlayOpening(Handle<GuildDonateChest> chest);
};

/// The goals in numbers, and how much is missing to the next one.
class GuildDonateInfoObj final : public Component {
    COMPONENT(GuildDonateInfoObj)

public:
    void SetData(int64_t donated);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Image> _val;
    Array<Handle<SceneObject>> _hints;
    Array<Handle<Label>> _goals;
    Handle<Label> _remainText;
};

}  // namespace game
