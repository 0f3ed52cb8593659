/*
 * Converts between bytes, hexadecimal text and AES ciphertext, and makes integers of random bytes.
 * The text forms of encryption wrap the byte forms: enciphered bytes are written as hexadecimal
 * digits, and the way back reads those digits first. No state is kept, as key, initialization
 * vector and random source come with each call.
 */
#include "settings/GameTools.h"

#include "libs/utilities/Cipher.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Utility.h"

namespace game {

namespace {

SymmetricCipher CipherFor(const Bytes& key) {
    // The length of the key picks the variant: 16 bytes give "AES-128-CBC", 32 give "AES-256-CBC".
    return SymmetricCipher(Format("AES-{0}-CBC", key.Count() * 8));
}

uint32_t NextBits(GameTools::RandomSource rng) {
    uint8_t bytes[4];
    rng(bytes);
    // The first byte is the lowest on any machine: 1, 2, 0, 0 gives 513.
    return uint32_t {bytes[0]} | uint32_t {bytes[1]} << 8 | uint32_t {bytes[2]} << 16 | uint32_t {bytes[3]} << 24;
}

std::span<const uint8_t> ToBytes(const Text& text) {
    return {reinterpret_cast<const uint8_t*>(text.View().data()), text.Length()};
}

}  // namespace

Text GameTools::ByteArrayToString(std::span<const uint8_t> bytes) {
    return Utility::ToHexString(bytes).ToLower();
}

Bytes GameTools::StringToByteArray(std::string_view hex) {
    return Utility::HexStringToByteArray(hex);
}

Bytes GameTools::EncryptAES(std::span<const uint8_t> data, std::string_view base64_key, std::string_view base64_iv) {
    // Empty data gives an empty result before the key is even decoded.
    if (data.empty()) return Bytes {};
    Bytes key = Utility::FromBase64(base64_key);
    return CipherFor(key).Encrypt(data, key, Utility::FromBase64(base64_iv));
}

Bytes GameTools::DecryptAES(std::span<const uint8_t> data, std::string_view base64_key, std::string_view base64_iv) {
    if (data.empty()) return Bytes {};
    Bytes key = Utility::FromBase64(base64_key);
    return CipherFor(key).Decrypt(data, key, Utility::FromBase64(base64_iv));
}

Text GameTools::EncryptAES(const Text& data, std::string_view base64_key, std::string_view base64_iv) {
    return ByteArrayToString(EncryptAES(ToBytes(data), base64_key, base64_iv));
}

Text GameTools::DecryptAES(const Text& data, std::string_view base64_key, std::string_view base64_iv) {
    Bytes plain = DecryptAES(StringToByteArray(data), base64_key, base64_iv);
    return Text(std::string_view(reinterpret_cast<const char*>(plain.begin()), plain.Count()));
}

int32_t GameTools::Next(RandomSource rng) {
    // The remainder keeps the sign bit clear. Results run from 0 to 2147483646.
    return static_cast<int32_t>(NextBits(rng) % std::numeric_limits<int32_t>::max());
}

int32_t GameTools::Next(RandomSource rng, int32_t max) {
    uint32_t bits = NextBits(rng);
    // The division has 64 bits, so large `bits` do not turn negative first: 4294967295 with a
    // `max` of 10 gives 5.
    return static_cast<int32_t>(max ? int64_t {bits} % max : bits);
}

}  // namespace game
