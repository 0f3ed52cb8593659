#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/log/Log.h"
#include "libs/settings/SettingIO.h"
#include "libs/utilities/Format.h"
#include "state/OrderedMap.h"

namespace engine {
class TextAsset;
}

namespace game {

struct DialogNeedResourceInfo;

/// The kinds of step. Scripts write their names.
// clang-format off
enum class ShowType : int32_t {
    None,
    InsertDialog = 1, InsertHero, InsertTitle, InsertOption, InsertBackground, InsertSound, InsertBGM, InsertBackgroundVoice,
    InsertEffect, InsertDynamicCG,
    RemoveHero = 51, RemoveAllHero, RemoveSound, RemoveBGM, RemoveBackgroundVoice, RemoveEffect, RemoveAllEffect, RemoveDynamiceCG,
    RemoveDialog, RemoveTitle,
    HeroColor = 101, HeroDistance, HeroExpressionChange, HeroEmoticon, HeroShake, HeroPosition, HeroFlip,
    BackgroundColor = 151, BackgroundMove,
    SceneEnter = 201, SceneLeave, SceneSituation, SceneShake, Flash, FlashFadeOut, FlashFadeInOut,
    DialogEffect = 251, NextDialog,
    CameraMoveHero = 301, CameraMovePosition,
    DynamicCGChangeAction = 351,
    SkipButton = 401, SkipInterrput,
};
// clang-format on
ENUM(ShowType)

/// One step of a story. All steps of an id run before the player can move on. StepInfos.h says what their parameters mean.
struct DialogShowSetting {
    uint32_t Id = 0;
    ShowType Show = ShowType::None;
    Text Parameter1, Parameter2, Parameter3, Parameter4, Parameter5, Parameter6, Parameter7, Parameter8, Parameter9, Parameter10;
    float Delay = 0;  // seconds until the next step

    /// From 1 to 10.
    const Text& Parameter(int number) const;
    Text& Parameter(int number) { return const_cast<Text&>(std::as_const(*this).Parameter(number)); }
    bool IsSkipInterrput() const { return Show == ShowType::SkipInterrput; }
    /// True when the story then waits for the player.
    bool IsRead() const { return Show == ShowType::InsertDialog || Show == ShowType::InsertTitle; }

    uint32_t GroupKey() const { return Id; }
    bool OnLoadFinished() const { return Id != 0; }
    ROW(DialogShowSetting)
};

struct DialogTextSetting {
    uint32_t Id = 0;
    NX::Text Text;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() const { return Id != 0; }
    ROW(DialogTextSetting)
};

/// Containers for the rows of a script. Each load adds to them.
struct DialogSettingLoad {
    template <class T>
    class IContainer {
    public:
        bool LoadSuccess = false;

        /// A file with a fault adds nothing.
        void AddOrUpdateToContainer(std::span<const uint8_t> data, std::string_view name) {
            try {
                AddOrUpdateToContainer(SettingIO::ReadXmlStream<T>(data, name));
            } catch (const std::exception& error) {
                Log::Warning(Format("Read {0} fail: {1}", name, error.what()));
            }
        }

        /// Stops at the first row without an id.
        void AddOrUpdateToContainer(Array<T> rows) {
            try {
                for (T& row : rows) {
                    if (!row.OnLoadFinished()) return;
                    Add(std::move(row));
                }
                LoadSuccess = true;
            } catch (const std::exception& error) {
                Log::Warning(Format("Add fail: {0}", error.what()));
            }
        }

        virtual void Clear() = 0;

    protected:
        ~IContainer() = default;
        virtual void Add(T&& row) = 0;
    };

    /// A later row replaces an earlier one with the same id.
    template <class TIndex, class T>
    struct Container final : IContainer<T> {
        OrderedMap<TIndex, T> Settings;

        void Clear() override { Settings.Clear(); }

    private:
        void Add(T&& row) override {
            T& place = Settings[row.Index()];
            place = std::move(row);
        }
    };

    template <class TIndex, class T>
    struct GroupContainer final : IContainer<T> {
        OrderedMap<TIndex, Array<T>> GroupSettings;

        void Clear() override { GroupSettings.Clear(); }

    private:
        void Add(T&& row) override { GroupSettings[row.GroupKey()].Emplace(std::move(row)); }
    };
};

/// The script of one story: its steps and its texts. How one is written: docs/stories.md.
class DialogSettingContext {
public:
    void LoadShowSetting(const Asset<TextAsset>& file);
    void LoadShowSetting(Array<DialogShowSetting> rows);
    void LoadTextSetting(const Asset<TextAsset>& file);
    void LoadTextSetting(Array<DialogTextSetting> rows);
    void Clear();

    /// Empty when there is none.
    Text GetText(uint32_t textId) const;
    /// The smallest id that has steps, else 0.
    uint32_t GetStartDialogId() const;
    /// In the order of the file.
    const Array<DialogShowSetting>& GetShowSettings(uint32_t dialogId) const;
    DialogNeedResourceInfo GetNeedResourceInfo() const;

private:
    DialogSettingLoad::Container<uint32_t, DialogTextSetting> _dialogTexts;
    DialogSettingLoad::GroupContainer<uint32_t, DialogShowSetting> _dialogShows;
};

}  // namespace game
