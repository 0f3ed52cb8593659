#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Format.h"

namespace game {

/// How a text is shown: in the one-button alert, in a line that fades, or not at all.
enum class As : uint8_t { Alert, Toast, Nothing };

/// What becomes of a code that the table lacks.
enum class Others : uint8_t {
    MemberName,     // an alert shows its name
    FormattedName,  // an alert shows text 1009 with its name, which is also logged
    Nothing,
    Log  // its name is logged
};

struct ResultText {
    int64_t Code;
    uint32_t Text;
    As Shown = As::Alert;
    void (*Instead)() = nullptr;    // runs in place of showing a text
    NX::Text (*Words)() = nullptr;  // in place of the id
};

namespace Detail {
void ShowResult(const TypeInfo& type, int64_t code, std::span<const ResultText> texts, Others others, std::span<const FormatArg> args);

template <class Reply>
auto ResultOf(const Reply& reply) {
    if constexpr (requires { reply.Result; }) {
        return reply.Result;
    } else {
        return reply.result;
    }
}
}  // namespace Detail

/// What a window tells the player when a request is refused, for each code of the reply. The table stands beside the window:
///
///     using VoteResult = M2C_VoteTarget::ResultType;  // a name of its own, since files may be compiled together
///     static const ResultTexts<M2C_VoteTarget> kVoteTarget {Run(VoteResult::Load_Db_Fail, 35441, 8),  // eight codes in a row
///                                                           {VoteResult::Full, 35450, As::Toast},
///                                                           {VoteResult::TooMany, [] { return FormatString(35451, MostVotes()); }},
///                                                           {VoteResult::Closed, &VoteWnd::Create}};
///
///     if (kVoteTarget.ShowError(reply)) return;
///     if (kVoteTarget.ShowError(reply, name)) return;                      // fills {0} in whichever text is shown
///     if (held < cost) return kVoteTarget.Show(VoteResult::Amount_Not_Enough);  // refused without a request
template <class Reply>
class ResultTexts {
public:
    using Code = decltype(Detail::ResultOf(std::declval<Reply>()));

    struct Entry {
        Entry(Code code, uint32_t text, As shown = As::Alert) : Texts {{int64_t(code), text, shown}} {}
        Entry(Code code, void (*instead)()) : Texts {{int64_t(code), 0, As::Nothing, instead}} {}
        Entry(Code code, Text (*words)(), As shown = As::Alert) : Texts {{int64_t(code), 0, shown, nullptr, words}} {}
        Entry(std::vector<ResultText> run) : Texts(std::move(run)) {}
        std::vector<ResultText> Texts;
    };

    ResultTexts(std::initializer_list<Entry> entries) : ResultTexts(Others::MemberName, entries) {}
    ResultTexts(Others others, std::initializer_list<Entry> entries, Code success = SuccessOf<Code>())
        : _success(success), _others(others) {
        for (const Entry& entry : entries) _texts.insert(_texts.end(), entry.Texts.begin(), entry.Texts.end());
    }

    /// After a refusal, shows its text and returns true. False after a success.
    template <class... A>
    bool ShowError(const Ref<Reply>& reply, const A&... args) const {
        Code code = Detail::ResultOf(*reply);
        if (code != _success) Show(code, args...);
        return code != _success;
    }
    template <class... A>
    void Show(Code code, const A&... args) const {
        Detail::ShowResult(TypeOf<Code>(), static_cast<int64_t>(code), _texts, _others,
                           std::array<FormatArg, sizeof...(A)> {FormatArg(args)...});
    }

private:
    std::vector<ResultText> _texts;
    Code _success;
    Others _others;

    template <class C>
    static constexpr C SuccessOf() {
        if constexpr (requires { C::Success; }) {
            return C::Success;
        } else {
            return C();
        }
    }
};

/// For `count` codes in a row, whose texts have numbers in a row.
template <class Code>
std::vector<ResultText> Run(Code first, uint32_t text, int count) {
    std::vector<ResultText> run;
    for (int i = 0; i < count; ++i) run.push_back({int64_t(first) + i, text + static_cast<uint32_t>(i)});
    return run;
}

}  // namespace game
