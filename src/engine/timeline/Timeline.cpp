/*
 * Reads timeline files into shared `Timeline` assets and makes a separate copy for each player.
 * `TimelineReader` turns the XML into tracks and clips and fills plain fields at once, but sets
 * aside the fields that refer to assets or scene objects. Asset fields are filled later in the
 * shared records by the second function of `Timeline::Kind`. Object fields depend on the player,
 * so `MakeFor` fills them in fresh copies of the clips.
 */
#include "engine/timeline/Timeline.h"

#include "engine/assets/ReadValue.h"
#include "engine/assets/XmlFile.h"
#include "engine/scene/SceneObject.h"
#include "libs/utilities/Format.h"

namespace engine {

RECORD_FIELDS("ClipAsset", ClipAsset)
RECORD_FIELDS("TrackAsset", TrackAsset)

namespace {

Ref<ClipAsset> Copy(const Ref<ClipAsset>& clip) {
    // The record is made and assigned through its run-time type, because `ClipAsset` is only the
    // abstract base and copying through it would lose the fields of the kind.
    AnyRef copy = AnyRef::Make(clip.Type());
    clip.Type().Ops->Assign(copy.Address(), clip.Address());
    return Ref<ClipAsset>::From(copy);
}

}  // namespace

class TimelineReader {
public:
    explicit TimelineReader(const AssetFile& file) : _xml(file, "timeline"), _timeline(std::make_shared<Timeline>()) {}

    std::shared_ptr<Timeline> Read() {
        TimelineData& data = _timeline->_data;
        pugi::xml_node root = _xml.Root();
        _xml.AllowOnly({"seconds", "rate"}, root);
        for (pugi::xml_node node : root.children("track")) {
            _xml.AllowOnly({"kind", "muted"}, node);
            TimelineTrack& track = data.Tracks.emplace_back();
            track.Muted = _xml.Get<bool>(node, "muted");
            // A track without a kind keeps an empty `Kind`, which `SequencePlayer::Build` checks
            // before it calls `Prepare`.
            if (pugi::xml_attribute kind = node.attribute("kind"))
                track.Kind = Ref<TrackAsset>::From(Make(node, kind.value(), TypeOf<TrackAsset>()));
            for (pugi::xml_node clip : node.children()) {
                if (clip.type() == pugi::node_element) track.Clips.push_back(ReadClip(clip));
            }
            // Muted tracks count too. Clips that end at 3 and 5 give a duration of 5, unless the
            // root's `seconds` replaces it below.
            for (const TimelineClip& clip : track.Clips) data.Duration = std::max(data.Duration, clip.End);
        }
        data.FrameRate = _xml.Get<double>(root, "rate", 30);
        data.Duration = _xml.Get<double>(root, "seconds", data.Duration);
        return _timeline;
    }

private:
    XmlFile _xml;
    std::shared_ptr<Timeline> _timeline;

    AnyRef Make(pugi::xml_node node, std::string_view name, const TypeInfo& base) const {
        const TypeInfo* kind = FindRecord(name, &base);
        // `Fail` must not return here, as the next line dereferences `kind`.
        if (!kind) _xml.Fail(node, Format("there is no kind \"{0}\".", name));
        return AnyRef::Make(*kind);
    }

    TimelineClip ReadClip(pugi::xml_node node) {
        double start = _xml.Get<double>(node, "start");
        // A negative length counts as 0, so `start` 2 with `seconds` -1 gives an empty clip from 2
        // to 2 and not one that ends before it starts.
        TimelineClip clip {.Start = start,
                           .End = start + std::max(_xml.Get<double>(node, "seconds"), 0.0),
                           .ClipIn = _xml.Get<double>(node, "clipIn"),
                           .Speed = _xml.Get<double>(node, "speed", 1),
                           .Asset = Ref<ClipAsset>::From(Make(node, node.name(), TypeOf<ClipAsset>()))};
        if (pugi::xml_node inner = node.first_child()) _xml.Fail(inner, "a clip holds nothing else.");
        const TypeInfo& type = clip.Asset.Type();
        for (pugi::xml_attribute attribute : node.attributes()) {
            std::string_view name = attribute.name(), value = attribute.value();
            // These four place the clip and have been read above. A field of a clip kind with one
            // of these names could therefore not be set from a file.
            if (name == "start" || name == "seconds" || name == "clipIn" || name == "speed") continue;
            const FieldInfo* field = type.FindField(name);
            if (!field) _xml.Fail(node, Format("{0} has no field {1}.", node.name(), name));
            if (RefersTo(field->Type(), CustomType::Asset)) {
                // The reference holds the same record as the clip, not a copy; `MakeFor` finds the
                // references of a clip by that identity.
                _timeline->_assets.push_back({clip.Asset, field, value});
            } else if (RefersTo(field->Type(), CustomType::Handle)) {
                _timeline->_objects.push_back({clip.Asset, field, value});
            } else if (!ReadValue(field->Type(), value, static_cast<char*>(clip.Asset.Address()) + field->Offset)) {
                _xml.Fail(node, Format("\"{0}\" is no value for {1}.", value, name));
            }
        }
        return clip;
    }
};

const AssetKind Timeline::Kind {"Timeline", ".timeline", [](const AssetFile& file) -> AnyAsset { return TimelineReader(file).Read(); },
                                [](AssetObject& asset) {
    auto& timeline = static_cast<Timeline&>(asset);
    // Written into the shared records, so copies that `MakeFor` makes afterwards already carry the
    // assets. No object is looked up here, hence no `point`.
    for (const Reference& reference : timeline._assets) timeline.Read(reference, *reference.Clip, nullptr);
}};

void Timeline::Read(const Reference& reference, ClipAsset& clip, decltype(ValueContext::Point) point) const {
    void* field = reinterpret_cast<char*>(&clip) + reference.Field->Offset;
    if (ReadValue(reference.Field->Type(), reference.Value, field, {.File = Path, .Point = std::move(point)})) return;
    // Unlike a bad plain value, which goes to `Fail`, a reference that cannot be resolved is only
    // logged, and the rest of the timeline stays usable.
    Log::Warning(Format("{0}: \"{1}\" is no value for {2}.", Path, reference.Value, reference.Field->Name));
}

TimelineData Timeline::MakeFor(SceneObject& player) const {
    TimelineData data = _data;
    auto point = [&](const HandleType& type, void* handle, std::string_view name) {
        // A match from `Child` wins over one from `Find`. If neither gives an object, the result
        // is false and `Read` logs the warning.
        Handle<SceneObject> object = player.Child(name);
        if (!object) object = player.Find(name);
        return object && type.PointInto(handle, *object);
    };
    for (TimelineTrack& track : data.Tracks) {
        for (TimelineClip& clip : track.Clips) {
            // Copying `_data` copied only the references to the records. The shared one is kept
            // here because `_objects` is compared with it after `clip.Asset` has been replaced;
            // without the copy, two players would write their objects into the same record.
            const Ref<ClipAsset> shared = clip.Asset;
            clip.Asset = Copy(shared);
            for (const Reference& reference : _objects) {
                if (reference.Clip == shared) Read(reference, *clip.Asset, point);
            }
        }
    }
    return data;
}

}  // namespace engine
