#pragma once

#include "engine/timeline/Timeline.h"
#include "timeline/TimelineEnum.h"

namespace game {

/// The base of the settings of a clip on a skill timeline.
struct NXPlayableAsset : ClipAsset {
    /// Off: the clip does nothing at all.
    bool IsPlay = true;
    RECORD(NXPlayableAsset, ClipAsset)
};

/// What clips do to a unit and the end of a timeline undoes, in the order in which it does so.
enum class UnitChange : uint8_t { Action, Color, Move, Rotation, Scale, ShadowAlpha, ShadowMove, ShadowScale };

/// A clip whose change of units lasts until `TimelineEndHandle` undoes it.
struct UnitChangeAsset : NXPlayableAsset {
    TimelineEnum::HeroType HeroType = TimelineEnum::HeroType::Caster;
    RECORD(UnitChangeAsset, NXPlayableAsset)

    virtual UnitChange Change() const = 0;
};

/// A clip that acts once.
struct SwitchAsset : NXPlayableAsset {
    TimelineEnum::PlayMode PlayMode = TimelineEnum::PlayMode::AtStart;
    RECORD(SwitchAsset, NXPlayableAsset)
};

/// The track of all clips but sounds; a track that names no kind is one as well.
struct NXPlayableTrack final : TrackAsset {
    RECORD(NXPlayableTrack, TrackAsset)
};

}  // namespace game

/// In the settings of a clip kind. Its source file lists the fields with CLIP_FIELDS, after the class `<Kind>Behaviour`.
#define CLIP(Kind, Base) \
    RECORD(Kind, Base)   \
    std::unique_ptr<::engine::ClipBehaviour> Make(const ::NX::Ref<::engine::ClipAsset>& self, ::engine::SceneObject& player) const override;

#define CLIP_FIELDS(Kind, ...)                                                                                                             \
    RECORD_FIELDS(#Kind, Kind, __VA_ARGS__)                                                                                                \
    std::unique_ptr<::engine::ClipBehaviour> Kind::Make(const ::NX::Ref<::engine::ClipAsset>& self, ::engine::SceneObject& player) const { \
        auto behaviour = std::make_unique<Kind##Behaviour>();                                                                              \
        behaviour->Initialize(self.As<Kind>(), player);                                                                                    \
        return behaviour;                                                                                                                  \
    }
