#include "libs/utilities/Utility.h"

#include "libs/utilities/Format.h"
#include "libs/utilities/Utf8.h"

#include <cmath>
#include <istream>
#include <openssl/evp.h>
#include <ostream>

namespace NX::Utility {

namespace {

constexpr std::string_view kDigits = "0123456789ABCDEF";

uint8_t ParseNybble(char c) {
    char upper = c >= 'a' && c <= 'f' ? static_cast<char>(c - 32) : c;
    size_t value = kDigits.find(upper);
    if (value == std::string_view::npos) throw FormatError("Invalid nybble: " + std::string(1, c));
    return static_cast<uint8_t>(value);
}

Bytes Digest(const EVP_MD* kind, std::span<const uint8_t> bytes) {
    Bytes digest(static_cast<uint32_t>(EVP_MD_get_size(kind)));
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.begin(), nullptr, kind, nullptr))
        throw InvalidOperation("The digest cannot be made.");
    return digest;
}

}  // namespace

Text ToHexString(std::span<const uint8_t> array) {
    std::string text;
    text.reserve(array.size() * 2);
    for (uint8_t byte : array) {
        text += kDigits[byte >> 4];
        text += kDigits[byte & 15];
    }
    return Text(text);
}

Bytes HexStringToByteArray(std::string_view hexString) {
    if (hexString.size() % 2) throw FormatError("Input must have even number of characters");
    Bytes bytes(static_cast<uint32_t>(hexString.size() / 2));
    for (size_t i = 0; i < bytes.size(); ++i) {
        uint8_t high = ParseNybble(hexString[i * 2]);
        bytes[i] = static_cast<uint8_t>(high << 4 | ParseNybble(hexString[i * 2 + 1]));
    }
    return bytes;
}

Bytes SHA256Hash(std::span<const uint8_t> bytes) {
    return Digest(EVP_sha256(), bytes);
}

Bytes MD5Hash(std::span<const uint8_t> bytes) {
    return Digest(EVP_md5(), bytes);
}

Text CalcMD5String(std::span<const uint8_t> bytes) {
    return ToHexString(MD5Hash(bytes));
}

Text CalcMD5String(const Text& text) {
    return CalcMD5String({reinterpret_cast<const uint8_t*>(text.View().data()), text.Length()});
}

Text ToHumanReadableDataSize(int64_t byteCount) {
    constexpr const char* DataSizeUnit[] {" B", " KB", " MB", " GB", " TB", " PB", " EB"};
    if (byteCount == 0) return "0 B";
    double magnitude = std::abs(static_cast<double>(byteCount));
    int unit = std::min(static_cast<int>(std::floor(std::log(magnitude) / std::log(1024))), 6);
    double value = std::nearbyint(magnitude / std::pow(1024, unit) * 10) / 10;
    return Format("{0}{1}", byteCount < 0 ? -value : value, DataSizeUnit[unit]);
}

Array<Text> SeparateStringByWidth(const Text& input, int goalWidth) {
    Array<Text> pieces;
    std::string_view text = input;
    size_t from = 0;
    int width = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        if (!Utf8::IsFirst(text[at])) continue;
        int own = static_cast<uint8_t>(text[at]) < 0x80 ? 1 : 2;
        if (width + own > goalWidth) {
            pieces.Add(Text(text.substr(from, at - from)));
            from = at;
            width = 0;
        }
        width += own;
    }
    pieces.Add(Text(text.substr(from)));
    return pieces;
}

Text MakeValidFileName(std::string_view name) {
    auto isForbidden = [](char c) {
        return static_cast<uint8_t>(c) < 0x20 || std::string_view("\"<>|:*?\\/").find(c) != std::string_view::npos;
    };
    size_t end = name.find_last_not_of('.') + 1;
    bool dots = end < name.size();
    while (dots && end && isForbidden(name[end - 1])) --end;
    std::string valid;
    for (size_t i = 0; i < end; ++i) {
        if (!isForbidden(name[i])) {
            valid += name[i];
        } else if (!i || !isForbidden(name[i - 1])) {
            valid += '_';
        }
    }
    return Text(dots ? valid + '_' : valid);
}

void CopyTo(std::istream& src, std::ostream& dest) {
    char buffer[4096];
    while (true) {
        src.read(buffer, sizeof buffer);
        if (src.gcount() <= 0) return;
        dest.write(buffer, src.gcount());
    }
}

}  // namespace NX::Utility
