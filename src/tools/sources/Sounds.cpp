/*
 * Turns written scores into WAV and MP3 files. Make registers a recipe; when that runs,
 * ScoreReader parses the score and collects the text of all it has read, and this text is the
 * cache key. Synthesis and encoding run only if the cache has no result for that key, but the
 * score is parsed each time, so mistakes in it are always reported. The reader takes the scale,
 * key, bar length and chords first, because reading the parts depends on them.
 */
#include "tools/sources/Sounds.h"

#include "engine/scene/Fields.h"
#include "libs/utilities/Format.h"
#include "tools/sources/SoundFile.h"
#include "tools/sources/Synthesizer.h"

#include <set>

namespace game {

using NX::Array;
using NX::Format;
using NX::FormatError;

namespace {

constexpr Text kInstruments = "Art/Sound/Instruments.xml";

struct Scale {
    std::string_view Name;
    int Semitones[7];
};
constexpr Scale kScales[] {{"major", {0, 2, 4, 5, 7, 9, 11}}, {"minor", {0, 2, 3, 5, 7, 8, 10}}, {"dorian", {0, 2, 3, 5, 7, 9, 10}}};

Array<Text> Words(const Text& text) {
    return text.Replace("\n", " ").Split(" ", true);
}

/// "3", "5," or "1''" as steps of the scale above the key's own note.
int StepOf(std::string_view note) {
    if (note.empty() || note[0] < '1' || note[0] > '7' || note.find_first_not_of("',", 1) != note.npos)
        throw FormatError(Format("'{0}' is no note.", note));
    return note[0] - '1' + 7 * static_cast<int>(std::ranges::count(note, '\'') - std::ranges::count(note, ','));
}

class ScoreReader {
public:
    explicit ScoreReader(const Source& source) : _source(source) {}

    Score Read() {
        pugi::xml_node root = _source.Xml();
        Text scale = Get(root, "scale", "major");
        _scale = std::ranges::find(kScales, scale.View(), &Scale::Name);
        if (_scale == std::end(kScales)) throw FormatError(Format("there is no scale '{0}'.", scale));
        _key = Number(root, "key", 60, 0, 127);
        _bar = Number(root, "bar", 1, 0.01f, 30);
        for (const Text& chord : Words(Get(root, "chords", ""))) _chords.push_back(StepOf(chord));

        Score score {.Loops = Get(root, "loop", "") == "true", .Echo = Number(root, "echo", 0, 0, 1)};
        score.Peak = Number(root, "volume", 0.7f, 0, 1);
        for (pugi::xml_node part : root.children("part")) score.Parts.push_back(ReadPart(part));
        if (_bars == 0) throw FormatError("it has no notes.");
        // This check has to follow the reading of the parts, since _known fills up as attributes
        // are asked for. A misspelt name is thus refused instead of being ignored.
        for (const pugi::xpath_node& found : root.select_nodes("@* | part/@*")) {
            const std::string_view name = found.attribute().name();
            if (!_known.contains(name)) throw FormatError(Format("a sound has no '{0}'.", name));
        }
        // The longest part sets the length; _bars is final only after all parts are read.
        score.Seconds = _bar * float(_bars);
        return score;
    }
    /// All that has been read, which is all that the sound depends on.
    const std::string& Seen() const { return _seen; }

private:
    const Source& _source;
    const Scale* _scale = nullptr;
    float _key = 0, _bar = 0;
    std::vector<int> _chords;
    size_t _bars = 0;
    std::string _seen;
    std::set<std::string_view> _known;  // the attributes that were asked for

    // Anything that shapes the sound must pass through here, or a change to it would leave the
    // cache key as it was. The zero byte keeps neighbouring values apart, so "1" and "23" differ
    // from "12" and "3".
    Text Fill(std::string_view text) {
        std::string filled = _source.Given.Fill(text);
        _seen.append(filled).push_back('\0');
        return filled;
    }
    Text Get(pugi::xml_node node, const char* name, const char* otherwise) {
        _known.insert(name);
        return Fill(node.attribute(name).as_string(otherwise));
    }

    static float ToNumber(const Text& text, const char* name, float least, float most) {
        float number = 0;
        // Written as a negated range, the test refuses a NaN as well.
        if (!engine::ParseNumbers(text, {&number, 1}, 1) || !(number >= least && number <= most))
            throw FormatError(Format("{0} is '{1}', and no number from {2} to {3}.", name, text, least, most));
        return number;
    }
    float Number(pugi::xml_node node, const char* name, float otherwise, float least, float most) {
        // An empty attribute counts as a missing one. The fallback itself is not part of Seen, so
        // changing one calls for a new version number in Make.
        Text text = Get(node, name, "");
        return text.IsEmpty() ? otherwise : ToNumber(text, name, least, most);
    }

    Instrument ReadInstrument(pugi::xml_node part) {
        Text name = Get(part, "on", "");
        pugi::xml_node node = _source.Files->Xml(kInstruments).child(std::string(name).c_str());
        if (!node) throw FormatError(Format("there is no instrument '{0}'.", name));
        auto number = [&](const char* field, float least, float most) {
            // An attribute of the part overrides the one of the instrument, and 0 stands in if
            // neither has it.
            return Number(part.attribute(field) ? part : node, field, 0, least, most);
        };
        Instrument sound {.Noise = number("noise", 0, 10),
                          .Attack = number("attack", 0, 10),
                          .Decay = number("decay", 0, 10),
                          .Release = number("release", 0, 10),
                          .Slide = number("slide", -60, 60),
                          .Vibrato = number("vibrato", 0, 12)};
        // A word like "2:0.5" is a partial and its level.
        for (const Text& partial : Words(Get(node, "partials", ""))) {
            Array<Text> halves = partial.Split(":");
            sound.Partials.push_back({ToNumber(halves.First(), "a partial", 0.1f, 32), ToNumber(halves.Last(), "its level", 0, 1)});
        }
        return sound;
    }

    float PitchOf(int step) const {
        // Division in C++ rounds towards zero, so steps below the key are moved down by 6 to round
        // to the octave beneath. Step -3 gives -9 / 7 = -1 and index 4, which in major with key 60
        // is 60 - 12 + 7 = 55.
        int octave = (step >= 0 ? step : step - 6) / 7;
        return _key + float(12 * octave + _scale->Semitones[step - 7 * octave]);
    }

    Score::Part ReadPart(pugi::xml_node node) {
        Score::Part part {.Sound = ReadInstrument(node), .Volume = Number(node, "volume", 1, 0, 10)};
        float shift = 12 * Number(node, "octave", 0, -4, 4);
        bool follows = Get(node, "follow", "") == "true" && !_chords.empty();
        Array<Text> bars = Fill(node.text().get()).Split("|", true);
        // A part with fewer bars than there are chords repeats its bars: two bars under four
        // chords are played twice. A part without text has no bars.
        size_t count = bars.IsEmpty() ? 0 : std::max<size_t>(bars.Count(), _chords.size());
        _bars = std::max(_bars, count);
        size_t held = 0;  // the first of the notes that a "-" makes longer
        for (size_t bar = 0; bar < count; ++bar) {
            Array<Text> words = Words(bars[bar % bars.Count()]);
            // The words of a bar share its time equally: four words in a bar of 2 seconds last 0.5
            // each.
            float start = _bar * float(bar), seconds = _bar / float(words.Count());
            int root = follows ? _chords[bar % _chords.size()] : 0;
            for (const Text& word : words) {
                if (word == "-") {
                    // As held outlives the bar, a "-" at the start of a bar lengthens the notes
                    // from the bar before. After a "." there are no notes from held on, so the
                    // rest just goes on.
                    for (Note& note : std::span(part.Notes).subspan(held)) note.Seconds += seconds;
                } else {
                    held = part.Notes.size();
                    const Array<Text> notes = word == "." ? Array<Text>() : word.Split("+");
                    // The root is added in steps of the scale, not in semitones, so the chord
                    // stays in key: "3" over the chord "5" is step 4 + 2 = 6, which is 11
                    // semitones in major.
                    for (const Text& note : notes) part.Notes.push_back({start, seconds, PitchOf(root + StepOf(note)) + shift});
                }
                start += seconds;
            }
        }
        return part;
    }
};

void Make(const Source& source, Products& products, std::string_view extension, Bytes (*encode)(std::span<const float>)) {
    // The lambda keeps its own copy of the source, because it runs later than this call.
    products.Add(source, source.PathWith(extension), [=] {
        ScoreReader reader(source);
        Score score = reader.Read();
        // The number is the version of the code behind the sound: raise it when the synthesis or
        // encoding changes, or old results will be returned. The extension keeps WAV and MP3
        // results of the same score apart.
        return Cached(std::string("sound 1 ").append(extension) + reader.Seen(), [&] { return encode(Synthesize(score)); });
    });
}

}  // namespace

void MakeSound(const Source& source, Products& products) {
    Make(source, products, ".wav", &ToWav);
}

void MakeTune(const Source& source, Products& products) {
    Make(source, products, ".mp3", &ToMp3);
}

}  // namespace game
