#pragma once

#include "engine/assets/AssetKind.h"

namespace engine {

/// A file that holds one record, written as templates write theirs:
///
///     <SpriteText><list field="matches"><item text="0" sprite="./digits.spriteatlas#0"/></list></SpriteText>
class DataAsset final : public AssetObject {
public:
    static const AssetKind Kind;

    /// Null when it is of another type.
    template <class T>
    Ref<T> Get() const {
        return Ref<T>::From(_record);
    }

private:
    struct Source;
    std::shared_ptr<Source> _source;  // until the record is read on the main thread
    AnyRef _record;

    static AnyAsset Decode(const AssetFile& file);
    static void Finish(AssetObject& asset);
};

}  // namespace engine
