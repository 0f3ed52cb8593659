#pragma once

#include "core/Prelude.h"
#include "settings/Edition.h"

namespace game {

/// The paths of assets, and names in them that the code relies on.
struct GameDefine : Edition {
    static constexpr Text AssetBundlePath = "Assets/Bundles/";
    static constexpr Text GuildStickerAtlasPath = "Assets/Bundles/LoadData/GuildSticker/GuildSticker.spriteatlas";

    static Text BattleMapPath(const Text& battleMap) { return AssetBundlePath + "BattleMap/" + battleMap + "/" + battleMap; }
    static Text BGMPath(const Text& bgm) { return AssetBundlePath + "BGM/" + bgm + ".mp3"; }
    static Text BuffPath(const Text& buff) { return AssetBundlePath + "Buff/" + buff; }
    static Text HeroPicPath(const Text& heroPic) { return AssetBundlePath + "HeroPic/" + heroPic + "/" + heroPic + ".spriteatlas"; }
    static Text HeroSDPath(const Text& heroSD) { return AssetBundlePath + "HeroSD/" + heroSD + "/" + heroSD; }
    static Text HeroSkeletonPath(const Text& name) { return AssetBundlePath + "HeroSkeleton/" + name + "/" + name; }
    static Text SkillPath(const Text& skill) { return AssetBundlePath + "Skill/" + skill; }
    static Text VoicePath(const Text& voice) { return AssetBundlePath + "Voice/" + voice; }
    static Text DialogVoicePath(const Text& voice) { return "Assets/DialogVoice/" + voice + ".mp3"; }
    static Text LoadDataPath(const Text& path) { return AssetBundlePath + "LoadData/" + path; }
    static Text PVPRankAtlasPath(const Text& atlasName) {
        return LoadDataPath("PVPRankAtlas/" + atlasName + "/" + atlasName + ".spriteatlas");
    }
    static Text TotemPath(const Text& totemName) { return LoadDataPath(totemName + ".png"); }

    // Sprites in the atlas of a hero's picture. The faces: 一般 usual, 怒 angry, 悲 sad, 樂 happy, 困 troubled, 驚 surprised, 嚴肅 serious,
    // 溫柔 gentle, 喜歡 fond, 苦笑 wry smile, 忌妒 jealous, 邪氣笑 wicked grin; 臉紅 blushing.
    static constexpr Text HeroPicBody = "body", HeroPicDefaultFace = "011";
    static constexpr Text HeroPicFace_011_一般 = "011";
    static constexpr Text HeroPicFace_012_一般_臉紅 = "012";
    static constexpr Text HeroPicFace_021_怒 = "021";
    static constexpr Text HeroPicFace_022_怒_臉紅 = "022";
    static constexpr Text HeroPicFace_031_悲 = "031";
    static constexpr Text HeroPicFace_032_悲_臉紅 = "032";
    static constexpr Text HeroPicFace_041_樂 = "041";
    static constexpr Text HeroPicFace_042_樂_臉紅 = "042";
    static constexpr Text HeroPicFace_051_困 = "051";
    static constexpr Text HeroPicFace_052_困_臉紅 = "052";
    static constexpr Text HeroPicFace_061_驚 = "061";
    static constexpr Text HeroPicFace_062_驚_臉紅 = "062";
    static constexpr Text HeroPicFace_071_嚴肅 = "071";
    static constexpr Text HeroPicFace_081_溫柔 = "081";
    static constexpr Text HeroPicFace_091_喜歡 = "091";
    static constexpr Text HeroPicFace_101_苦笑 = "101";
    static constexpr Text HeroPicFace_111_忌妒 = "111";
    static constexpr Text HeroPicFace_121_邪氣笑 = "121";

    // Sprites that make up the picture of a hero's rarity.
    static constexpr Text RarePicType_01 = "01", RarePicType_02 = "02", RarePicType_03 = "03", RarePicType_04 = "04";
    static constexpr Text RarePicType_bg = "稀有度底";

    /// `Default` is drawn first, `Alert` last.
    struct CanvasLayer {
        static constexpr Text Default = "Default", AlertLayerName = "Alert", MainBarBeforeLayerName = "MainBarBefore";
    };
};

}  // namespace game
