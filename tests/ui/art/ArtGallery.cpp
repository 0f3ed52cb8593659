#include "core/Game.h"
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "core/language/LanguageController.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/towers/TowerRows.h"
#include "tests/client/Gallery.h"

using namespace game;

namespace {

constexpr Vector2 kPage {1280, 720};

/// Hands out places on the page from the top left, line by line. When it is full, all that lies on it shrinks.
class Sheet {
public:
    explicit Sheet(GalleryClient& client) : _content(World::Make("Content", client.Show(R"(<Image stretch="all" color="#4A5282"/>)"))) {}

    Handle<SceneObject> Next(Vector2 size) {
        if (_corner.X + size.X > kPage.X) _corner = {0, _bottom};
        Handle<SceneObject> place = World::Make("Place", _content);
        place->SetPosition({_corner.X + (size.X - kPage.X) / 2, (kPage.Y - size.Y) / 2 - _corner.Y, 0});
        _corner.X += size.X + 2;
        _bottom = std::max(_bottom, _corner.Y + size.Y + 2);
        const float fit = std::min(1.0f, kPage.Y / (_bottom - 2));
        _content->SetScale({fit, fit, 1});
        _content->SetPosition({(fit - 1) * kPage.X / 2, (1 - fit) * kPage.Y / 2, 0});
        return place;
    }
    void Put(const Asset<Sprite>& sprite, float scale = 1) { Show(Next(sprite->Size() * scale), sprite, scale); }
    void PutAll(const Text& atlas, float scale = 1) {
        for (const Asset<Sprite>& sprite : FindAsset<SpriteAtlas>(GameDefine::AssetBundlePath + atlas)->All()) Put(sprite, scale);
    }
    Handle<RigView> PutModel(const Text& path, Vector2 size, float scale, float y) {
        Handle<SceneObject> model = Duplicate(FindAsset<Template>(path)->Root(), Next(size));
        model->SetScale({scale, scale, 1});
        model->SetPosition({0, y, 0});
        return model->Get<RigView>();
    }
    Handle<RigView> PutFigure(uint32_t id, float scale) {
        return PutModel(GameDefine::HeroSDPath(Format("{0}", id)), Vector2 {190, 240} * scale, scale, -110 * scale);
    }

    static Handle<SceneObject> Show(Handle<SceneObject> parent, const Asset<Sprite>& sprite, float scale) {
        Handle<SceneObject> object = World::Make("Sprite", parent);
        object->Add<Image>()->sprite = sprite;
        object->SetSize(sprite->Size() * scale);
        return object;
    }

private:
    Handle<SceneObject> _content;
    Vector2 _corner;
    float _bottom = 0;
};

void ShowAtlases(GalleryClient& client, std::initializer_list<std::string_view> names, float scale = 1) {
    Sheet sheet(client);
    for (std::string_view name : names) sheet.PutAll(Format("DirectLinkData/{0}/{1}", name, name.substr(name.rfind('/') + 1)), scale);
}

void PutPortrait(Sheet& sheet, const HeroBookSetting& hero, std::string_view face, float scale) {
    auto atlas = FindAsset<SpriteAtlas>(GameDefine::HeroPicPath(Format("{0}", hero.HeroPicId)));
    Handle<SceneObject> place = sheet.Next(Vector2 {480, 720} * scale);
    Sheet::Show(place, atlas->Find("body"), scale)->SetPosition({hero.BodyX * scale, hero.BodyY * scale, 0});
    Sheet::Show(place, atlas->Find(face), scale)->SetPosition({hero.FaceX * scale, hero.FaceY * scale, 0});
}

/// Stops the model at a share of an animation's length, from 0 to 1. An animation that it lacks is an error.
void Freeze(Handle<RigView> model, std::string_view animation, float share) {
    if (model->Length(animation) <= 0) Log::Error(Format("{0} has no animation '{1}'.", model->file->Path, animation));
    RigEntry& entry = model->Track(0).Play(animation, false);
    entry.From = entry.To = entry.To * share;
}

}  // namespace

GALLERY_PAGE(Art_Heroes, .Size = kPage) {
    Sheet sheet(client);
    for (const auto& hero : Tables().HeroBook) PutPortrait(sheet, *hero, "011", 0.29f);
}

GALLERY_PAGE(Art_Faces, .Size = kPage) {
    Sheet sheet(client);
    for (const Asset<Sprite>& face : FindAsset<SpriteAtlas>(GameDefine::HeroPicPath("10001"))->All()) {
        if (face->Name != "body") PutPortrait(sheet, *Tables().HeroBook.Find(10001), face->Name, 0.33f);
    }
}

GALLERY_PAGE(Art_MovingPortrait, .Size = kPage) {
    Sheet sheet(client);
    for (std::string_view animation : {"fp", "sp", "normal", "smile", "happy", "surprise", "touch_a", "touch_b"})
        Freeze(sheet.PutModel(GameDefine::HeroSkeletonPath("10003"), {310, 356}, 0.49f, 0), animation, 0.3f);
}

GALLERY_PAGE(Art_Figures, .Size = kPage) {
    Sheet sheet(client);
    for (const auto& hero : Tables().HeroBook) sheet.PutFigure(hero->SDPicId, 0.73f);
}

GALLERY_PAGE(Art_Monsters, .Size = kPage) {
    Sheet sheet(client);
    std::set<std::pair<uint32_t, float>> shown;
    for (const auto& monster : Tables().Monster) {
        if (!shown.emplace(monster->PicId, monster->SDScale).second) continue;
        const float scale = monster->SDScale * 0.8f;
        sheet.PutModel(GameDefine::HeroSDPath(Format("{0}", monster->PicId)), Vector2 {140, 150} * scale, scale * 0.6f, -70 * scale);
    }
}

GALLERY_PAGE(Art_Animations, .Size = kPage) {
    Sheet sheet(client);
    for (auto [id, share] : {std::pair {10001u, 0.3f}, {10001u, 0.55f}, {10008u, 0.55f}, {20010u, 0.5f}}) {
        // Standing, three attacks, a skill, casting, victory, hurt and walking.
        for (std::string_view animation : {"fp", "at1", "at2", "at3", "sk", "ct", "vic", "dg", "wk"})
            Freeze(sheet.PutFigure(id, 0.73f), animation, share);
    }
}

GALLERY_PAGE(Art_Cards, .Size = kPage) {
    ShowAtlases(client, {"Hero/Large"}, 0.5f);
}

GALLERY_PAGE(Art_Heads, .Size = kPage) {
    ShowAtlases(client, {"Hero/Medium", "Hero/Battle", "Hero/Small"}, 0.6f);
}

GALLERY_PAGE(Art_Things, .Size = kPage) {
    ShowAtlases(client, {"Item", "Equip"}, 0.82f);
}

GALLERY_PAGE(Art_Skills, .Size = kPage) {
    ShowAtlases(client, {"Skill", "Buff", "SkillDescription"});
}

GALLERY_PAGE(Art_Signs, .Size = kPage) {
    ShowAtlases(client, {"Digits", "DesignationKind"});
}

GALLERY_PAGE(Art_Marks, .Size = kPage) {
    Sheet sheet(client);
    for (Text atlas :
         {Text("DirectLinkData/Common/Common"), Text("LoadData/GuildSticker/GuildSticker"), Text("DirectLinkData/MainBgPic/MainBgPic")})
        sheet.PutAll(atlas);
}

/// The banners and logos with their words in the player's language.
GALLERY_PAGE(Art_Words, .Size = kPage) {
    Sheet sheet(client);
    auto pathOf = [](const Text& name) { return Service<LanguageController>().BundlePathCheck(GameDefine::LoadDataPath(name)); };
    for (const char* atlas : {"BannerPic/BannerPic", "ArriveLogoPic/ArriveLogoPic"}) {
        for (const Asset<Sprite>& sprite : FindAsset<SpriteAtlas>(pathOf(atlas))->All()) sheet.Put(sprite, 0.62f);
    }
    for (const auto& event : Tables().Arrive) sheet.Put(FindAsset<Sprite>(pathOf(event->Icon + ".png")), 0.5f);
    for (const auto& tower : Tables().Tower) sheet.Put(FindAsset<Sprite>(pathOf(tower->Logo + ".png")), 0.75f);
}
