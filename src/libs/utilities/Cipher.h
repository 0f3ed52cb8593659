#pragma once

#include "libs/utilities/Array.h"

#include <span>

struct evp_cipher_st;

namespace NX {

/// A block cipher in CBC mode with PKCS#7 padding.
class SymmetricCipher {
public:
    /// `name` is OpenSSL's, like "AES-256-CBC". Throws `NotSupported` when it is unknown or no cipher in CBC mode.
    explicit SymmetricCipher(const Text& name = "DES-EDE3-CBC");

    size_t KeySize() const;
    size_t BlockSize() const;

    /// Throw `ArgumentError` for a key or vector of the wrong length, and `FormatError` for bytes that do not decipher.
    Bytes Encrypt(std::span<const uint8_t> plain, std::span<const uint8_t> key, std::span<const uint8_t> iv) const;
    Bytes Decrypt(std::span<const uint8_t> secret, std::span<const uint8_t> key, std::span<const uint8_t> iv) const;

private:
    const evp_cipher_st* _cipher;

    size_t Run(bool encrypt, bool padded, std::span<const uint8_t> from, std::span<const uint8_t> key, std::span<const uint8_t> iv,
               uint8_t* to) const;
};

namespace Utility {

/// Makes key and vector from a pass phrase. They are cut, one after the other, from the Base64 text of its SHA-256 digest and
/// the digest behind it.
void Secret2KV(const SymmetricCipher& algorithm, std::string_view secret, Bytes& key, Bytes& iv);

Text ToBase64(std::span<const uint8_t> bytes);
/// Throws `FormatError` for a text that is not Base64.
Bytes FromBase64(std::string_view text);

/// Fills `bytes` with random numbers that nobody can foresee.
void FillRandom(std::span<uint8_t> bytes);

}  // namespace Utility

}  // namespace NX
