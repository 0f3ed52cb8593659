#include "engine/skeleton/RigView.h"

#include "engine/scene/World.h"

#include <numbers>

namespace engine {

COMPONENT_FIELDS(RigView, file, loop, speed, As("alpha", Alpha), As("scaleX", ScaleX), As("scaleY", ScaleY), As("materials", Materials))
COMPONENT_FIELDS(GhostTrail, interval, number, fade)

namespace {

/// Whether the plate shows something at a point of its bone's space.
bool Shows(const Rig::Plate& plate, Vector2 point) {
    const Vector2 way = point - plate.At;
    const Vector2 share {0.5f + way.X / plate.Size.X, 0.5f - way.Y / plate.Size.Y};  // from the left top corner
    if (!Rect {0, 0, 1, 1}.Contains(share)) return false;
    if (!plate.Picture) return true;
    const Sprite& sprite = *plate.Picture;
    const Vector2 pixel = share * sprite.Size();
    const int x = sprite.Piece.Left + static_cast<int>(pixel.X), y = sprite.Piece.Top + static_cast<int>(pixel.Y);
    return sprite.Page.Area().Contains(x, y) && sprite.Page.RowAt(y)[x] >> 24 != 0;
}

}  // namespace

float RigEntry::At() const {
    float length = To - From, elapsed = static_cast<float>(Elapsed);
    if (length <= 0) return From;
    return From + std::min(elapsed, length);
}

Array<Text> RigView::Animations() const {
    Array<Text> names;
    names.Clear();
    if (file) {
        for (const Rig::Animation& animation : file->Animations) names.Add(animation.Name);
    }
    return names;
}

float RigView::Length(std::string_view name) const {
    const Rig::Animation* animation = file ? file->Find(name) : nullptr;
    return animation ? animation->Seconds : 0;
}

RigView::TrackPlace RigView::Track(int number) {
    if (number < 0 || number > 99) throw ArgumentOutOfRange("number");
    return {*this, static_cast<size_t>(number)};
}

RigEntry& RigView::TrackPlace::Play(std::string_view name, bool loop) const {
    if (View._tracks.size() <= Number) View._tracks.resize(Number + 1);
    RigEntry& entry = View._tracks[Number];
    if (!View.file || !View.file->Find(name)) return entry;
    if (Number == 0) View.loop = loop;
    entry = {.Animation = name, .Loop = loop, .To = View.Length(name)};
    return entry;
}

std::vector<Matrix> RigView::Places() const {
    if (!file) return {};
    Rig::Pose pose = file->SetupPose();
    for (const RigEntry& entry : _tracks) {
        // The file may have changed since.
        if (const Rig::Animation* animation = file->Find(entry.Animation)) Rig::Bend(pose, *animation, entry.At());
    }
    return file->Place(pose, Matrix::Of({}, {}, {ScaleX, ScaleY, 1}));
}

Rect RigView::Bounds() const {
    return file ? file->BoundsOf(Places()) : Rect();
}

Handle<SceneObject> RigView::Bone(std::string_view name) {
    int bone = file ? file->FindBone(name) : -1;
    if (bone < 0) return {};
    const Text& bonesName = file->Bones[static_cast<size_t>(bone)].Name;
    // A copied view brings the objects of its source along.
    Handle<SceneObject> object = Object().Child(bonesName.View());
    if (!object) object = World::Make(bonesName, Object());
    bool isKnown = std::ranges::any_of(_followers, [&](const Follower& f) { return f.Object == object; });
    if (!isKnown) _followers.push_back({static_cast<size_t>(bone), object});
    Follow();
    return object;
}

void RigView::Follow() {
    std::erase_if(_followers, [](const Follower& follower) { return !follower.Object; });
    if (_followers.empty()) return;
    std::vector<Matrix> places = Places();
    for (const Follower& follower : _followers) {
        if (follower.Bone >= places.size()) continue;
        const Matrix& place = places[follower.Bone];
        Vector2 x = place.AxisX.XY(), y = place.AxisY.XY();
        float width = x.Length();
        follower.Object->SetPosition(place.Origin);
        follower.Object->SetAngles({0, 0, std::atan2(x.Y, x.X) * 180 / std::numbers::pi_v<float>});
        follower.Object->SetScale({width, width != 0 ? (x.X * y.Y - x.Y * y.X) / width : y.Length(), 1});
    }
}

void RigView::OnMotion() {
    if (!_tracks.empty()) _tracks[0].Loop = loop;
    for (RigEntry& entry : _tracks) {
        entry.Elapsed += Clock::FrameSeconds() * speed;
        // Starts anew with each pass, so that the present one still plays to its end when the loop is switched off.
        if (entry.Loop && entry.To > entry.From) entry.Elapsed = std::fmod(entry.Elapsed, entry.To - entry.From);
    }
    Follow();
}

bool RigView::Covers(Vector2 point) const {
    if (!file) return false;
    const std::vector<Matrix> places = Places();
    return std::ranges::any_of(file->Plates, [&](const Rig::Plate& plate) {
        const Matrix& place = places[plate.Bone];
        Vector2 inBone;
        return PixelMap {place.AxisX.XY(), place.AxisY.XY(), place.Origin.XY()}.ToPoint(point, inBone) && Shows(plate, inBone);
    });
}

void RigView::Draw(Pen& pen) {
    Draw(pen, Places(), color.WithAlpha(color.A * Alpha));
}

void RigView::Draw(Pen& pen, std::span<const Matrix> places, const Color& tint) const {
    if (!file) return;
    for (const Rig::Plate& plate : file->Plates) {
        const Matrix& place = places[plate.Bone];
        if (place.AxisX.XY() == Vector2()) continue;
        Pen here = pen.Within({place.AxisX.XY(), place.AxisY.XY(), place.Origin.XY()});
        Rect area {plate.At.X - plate.Size.X / 2, plate.At.Y - plate.Size.Y / 2, plate.Size.X, plate.Size.Y};
        if (plate.Picture) {
            here.Put(*plate.Picture, area, plate.Tint * tint);
        } else {
            here.Plain(area, plate.Tint * tint);
        }
    }
}

void GhostTrail::OnMotion() {
    double now = Clock::Now();
    std::erase_if(_images, [&](const Image& image) { return now - image.Since >= fade; });
    if (!_images.empty() && now - _images.back().Since < interval) return;
    Handle<RigView> model = Object().Get<RigView>();
    if (!model || number <= 0) return;
    if (_images.size() >= static_cast<size_t>(number)) _images.erase(_images.begin());
    Matrix world = Object().WorldMatrix();
    std::vector<Matrix> places = model->Places();
    for (Matrix& place : places) place = world * place;
    _images.push_back({std::move(places), now});
}

void GhostTrail::Draw(Pen& pen) {
    Handle<RigView> model = Object().Get<RigView>();
    if (!model) return;
    Matrix here = Object().WorldMatrix().Inverse();
    for (const Image& image : _images) {
        std::vector<Matrix> places = image.Places;
        if (!model->file || places.size() != model->file->Bones.size()) continue;
        for (Matrix& place : places) place = here * place;
        float age = static_cast<float>((Clock::Now() - image.Since) / fade);
        model->Draw(pen, places, color.WithAlpha(color.A * std::max(1 - age, 0.0f)));
    }
}

}  // namespace engine
