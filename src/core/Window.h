#pragma once

#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/assets/AssetHold.h"
#include "engine/assets/Asset.h"
#include "engine/log/Log.h"
#include "engine/scene/Duplicate.h"

namespace game {

/// Where a window lies: among those of the scene, above the home scene's main bar, or above everything.
enum class Layer : uint8_t { Main, Front, Alert };

/// What the back key does while a window is on top.
enum class BackKey : uint8_t {
    Close,
    Inert,  // does nothing, also not to the window below
    None,   // goes to the window below
};

struct WindowSetup {
    Text Template;
    Layer On = Layer::Alert;
    BackKey Back = BackKey::Close;
    /// Paths of assets that are loaded before the window shows. `Window::Loaded` returns them.
    Array<Text> Assets {};
};

/// The base of every window: a template that is loaded when it is needed. A window has a static `Setup`, a static `Create` for its callers
/// and a `SetData` that fills it before it is first seen:
///
///     class PointsWnd final : public Window {                           // PointsWnd.h
///         COMPONENT(PointsWnd)
///     public:
///         static const WindowSetup Setup;
///         static void Create(int points);
///         void SetData(int points);
///     private:
///         Handle<Label> _pointsText;
///     };
///
///     COMPONENT_FIELDS(PointsWnd, _pointsText)                          // PointsWnd.cpp
///     const WindowSetup PointsWnd::Setup {.Template = "Assets/Bundles/GUI/PointsWnd/PointsWnd"};
///     void PointsWnd::Create(int points) { Open<PointsWnd>(points); }
///     void PointsWnd::SetData(int points) { _pointsText->text = Format("{0}", points); }
///
/// Buttons named `_maskBtn`, `_closeBtn` and `_cancelBtn` close it, with or without such a field, and so does the back key. Closing frees
/// what was loaded. For requests see core/Ask.h, for the texts of refusals core/alerts/ResultTexts.h. docs/windows.md leads through a first
/// window.
class Window : public Component {
    COMPONENT(Window)

public:
    /// Closes the window, unless `CanClose` refuses.
    virtual void CloseWnd();

    /// Whether the back key would reach this window: no other window and no menu or card of its own lies over it, and none is opening.
    bool IsOnTop() const { return _back.IsOnTop() && !GData::EscapeManager->Lock; }
    /// Call it when what the open windows show may have changed: each gets `OnOutdated` as soon as it is on top.
    static void Outdate();
    /// Calls `OnOutdated` where it is due. Runs once a frame.
    static void RenewOutdated();
    /// For a change of the screen or scene: closes all other windows. Alerts stay, and so do windows with `BackKey::None`, like the
    /// tutorial.
    static void CloseAllBut(const Handle<Window>& next);

    /// A window class with its setup.
    struct Kind {
        const ComponentInfo* Class;
        const WindowSetup* Setup;
    };
    /// All window classes of the program.
    static std::span<const Kind> Kinds();

protected:
    /// Opens a window behind the loading overlay and hands the arguments to its `SetData`. A callback may come before these. For an
    /// `AnswerWindow` it takes the answer. For any other window it runs once when the window is gone, also when it could not open.
    ///
    ///     Open<PointsWnd>(end, points);
    template <class T, class... A>
    static void Open(A... args);
    /// Opens a window in a routine that covers the screen and locks the back key by itself. The routine goes on when the window is open.
    template <class T, class... A>
    static Routine OpenInLine(A... args);
    /// Opens a window at once, from a template that the caller has loaded.
    template <class T, class... A>
    static Handle<T> OpenFrom(const Handle<T>& pattern, A... args);

    /// An asset whose path is listed by the setup or by the window's static `Assets(args...)`. Empty when it is missing.
    template <class T>
    Asset<T> Loaded(const Text& path) const {
        auto found = _assets.find(path);
        return found == _assets.end() ? nullptr : Asset<T>::From(found->second.Asset);
    }
    /// For windows that can't be left at every moment.
    virtual bool CanClose() { return true; }
    /// For a window whose back key does something else than its buttons.
    virtual void OnBackKey() { CloseWnd(); }
    /// Closes the window without asking `CanClose`.
    void Close();
    /// Runs before `SetData`, when the window has its place and its assets.
    virtual void OnPlaced() {}
    /// What the window shows may be out of date: a window that lay over it has closed, a request was refused, the server has sent something
    /// unasked or too late, the session was resumed, or a new day has begun. An override shows again what the managers know. It keeps what
    /// the player is doing: typed text, the chosen tab and row, the place in a list, picks that are still possible. The call comes only
    /// while the window is on top. It waits for the end of a show or a request that is under way.
    virtual void OnOutdated() {}
    /// Whether a show plays inside the window, like an animation that a renewal would cut. `OnOutdated` waits for its end.
    virtual bool IsPerforming() const { return false; }

    /// Lets the window fill its parent, unless its layout places it.
    void OnAdded() override;
    void OnDestroyed() override;

private:
    template <class...>
    friend class AnswerWindow;

    /// Holds the end callback of a window, and runs it when destroyed. The title brings a new control: what would have followed the window
    /// has no place there.
    class Ending {
    public:
        explicit Ending(Action<> run = {}) : _run(std::move(run)) {}
        Ending(Ending&& other) noexcept : _run(std::exchange(other._run, {})), _control(other._control) {}
        Ending& operator=(Ending other) noexcept {
            std::swap(_run, other._run);
            std::swap(_control, other._control);
            return *this;
        }
        ~Ending() {
            if (_run && _control && _control == GData::PermanentControl) Guard("Window", "end", _run);
        }

    private:
        Action<> _run;
        Handle<PermanentControl> _control = GData::PermanentControl;
    };
    struct LoadedAsset {
        AnyAsset Asset;
        AssetHold Hold;
    };
    /// What one call of `Open` asks for.
    struct Opening {
        Action<> End;
        Array<Text> Assets;
        std::function<void(Window&)> Fill;
    };

    // Lists in `Kinds` each class whose `Open` is compiled.
    struct Registrar {
        Registrar(const ComponentInfo& info, const WindowSetup& setup);
    };
    template <class T>
    static inline const Registrar Registered {T::StaticInfo(), T::Setup};

    std::map<Text, LoadedAsset> _assets;
    AssetHold _template;
    EscapeManager::Entry _back;
    Ending _end;
    bool _isOutdated = false;

    static void Open(const WindowSetup& setup, Opening opening);
    static Routine Load(const WindowSetup& setup, Opening opening, Ending end);
    static Handle<SceneObject> ParentOf(Layer layer);
    Array<Handle<SceneObject>> ObjectsOf(std::string_view field);
    void Begin(const WindowSetup& setup, const Opening& opening, Ending end);
    void Uncover();

    template <class T, class... A>
    static Opening Prepare(A... args);
    template <class T, class... A>
    static Opening PrepareEnd(Action<> end, A... args);
    template <class T, class... A>
    static Opening PrepareAnswer(typename T::AnswerAction answer, A... args);
};

/// A window that asks the player for something. It calls `Answer` when the player confirms; a window that is only closed gives no answer.
///
///     class AmountWnd final : public AnswerWindow<int> { ...
///     void AmountWnd::Create(Action<int> chosen, int most) { Open<AmountWnd>(chosen, most); }
template <class... T>
class AnswerWindow : public Window {
protected:
    /// Closes the window, and then hands over the answer.
    void Answer(T... values) {
        Action<T...> answer = std::exchange(_answer, {});
        Close();
        answer(values...);
    }
    /// For a window that must still be open when the answer is handed over.
    void AnswerFirst(T... values) {
        std::exchange(_answer, {})(values...);
        Close();
    }

private:
    friend class Window;
    using AnswerAction = Action<T...>;
    AnswerAction _answer;
};

namespace Detail {
template <class T, class... A>
concept FilledBy = requires(T& wnd, const A&... args) { wnd.SetData(args...); };

/// Whether the first argument is a `Callback`, and the others fill the window.
template <class T, class Callback, class... A>
constexpr bool AreCallbackAndData = false;
template <class T, class Callback, class First, class... A>
constexpr bool AreCallbackAndData<T, Callback, First, A...> =
    std::convertible_to<First, Callback> && (sizeof...(A) == 0 || FilledBy<T, A...>);
}  // namespace Detail

template <class T, class... A>
void Window::Open(A... args) {
    (void)&Registered<T>;  // so that `Kinds` lists the class
    Open(T::Setup, Prepare<T>(std::move(args)...));
}

template <class T, class... A>
Routine Window::OpenInLine(A... args) {
    (void)&Registered<T>;  // so that `Kinds` lists the class
    Opening opening = Prepare<T>(std::move(args)...);
    Ending end(opening.End);
    return Load(T::Setup, std::move(opening), std::move(end));
}

template <class T, class... A>
Handle<T> Window::OpenFrom(const Handle<T>& pattern, A... args) {
    Opening opening = Prepare<T>(std::move(args)...);
    Ending end(opening.End);
    Handle<T> wnd = Duplicate(pattern, ParentOf(T::Setup.On));
    if (wnd) wnd->Begin(T::Setup, opening, std::move(end));
    return wnd;
}

template <class T, class... A>
Window::Opening Window::Prepare(A... args) {
    if constexpr (requires { typename T::AnswerAction; }) {
        static_assert(Detail::AreCallbackAndData<T, typename T::AnswerAction, A...>,
                      "An AnswerWindow is opened with an action that takes its answer, and then with what its SetData takes.");
        return PrepareAnswer<T>(std::move(args)...);
    } else if constexpr (sizeof...(A) == 0 || Detail::FilledBy<T, A...>) {
        return PrepareEnd<T>({}, std::move(args)...);
    } else {
        static_assert(Detail::AreCallbackAndData<T, Action<>, A...>,
                      "A window is opened with what its SetData takes; an Action<> for its end may go first.");
        return PrepareEnd<T>(std::move(args)...);
    }
}

template <class T, class... A>
Window::Opening Window::PrepareEnd(Action<> end, A... args) {
    Opening opening {.End = std::move(end), .Assets = T::Setup.Assets};
    if constexpr (requires { T::Assets(args...); }) opening.Assets.AddRange(T::Assets(args...));
    if constexpr (sizeof...(A) != 0 || Detail::FilledBy<T>) {
        opening.Fill = [args...](Window& wnd) { dynamic_cast<T&>(wnd).SetData(args...); };
    }
    return opening;
}

template <class T, class... A>
Window::Opening Window::PrepareAnswer(typename T::AnswerAction answer, A... args) {
    Opening opening = PrepareEnd<T>({}, std::move(args)...);
    opening.Fill = [answer = std::move(answer), fill = std::move(opening.Fill)](Window& wnd) {
        dynamic_cast<T&>(wnd)._answer = answer;
        if (fill) fill(wnd);
    };
    return opening;
}

}  // namespace game
