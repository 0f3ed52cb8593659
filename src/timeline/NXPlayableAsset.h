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

/// The changes to a unit that are undone at the end of a timeline, in this order.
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

/// The track for all clips but sounds. A track that names no kind behaves the same.
struct NXPlayableTrack final : TrackAsset {
    RECORD(NXPlayableTrack, TrackAsset)
};

}  // namespace game

/// Belongs in the settings of a clip kind. The source file lists the fields with CLIP_FIELDS, after the class `<Kind>Behaviour`.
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
