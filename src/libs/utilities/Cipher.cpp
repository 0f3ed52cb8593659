/*
 * Wraps OpenSSL's ciphers in CBC mode and adds helpers for key material, Base64 and random bytes.
 * Encrypt and Decrypt both allocate room for one extra block, let Run write into it, and then cut
 * the array to the length that was really written. Run makes a new context for each call, so the
 * pieces that Decrypt hands out in parallel share nothing but the cipher's description.
 */
#include "libs/utilities/Cipher.h"

#include "libs/utilities/Errors.h"
#include "libs/utilities/Parallel.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

namespace NX {

// The null test must come first, since an unknown name gives no cipher whose mode could be asked.
SymmetricCipher::SymmetricCipher(const Text& name) : _cipher(EVP_get_cipherbyname(std::string(name).c_str())) {
    if (!_cipher || EVP_CIPHER_get_mode(_cipher) != EVP_CIPH_CBC_MODE) throw NotSupported("Not a known cipher in CBC mode: " + name);
}

size_t SymmetricCipher::KeySize() const {
    return static_cast<size_t>(EVP_CIPHER_get_key_length(_cipher));
}

size_t SymmetricCipher::BlockSize() const {
    // In CBC mode the vector is as long as a block, so its length serves for both.
    return static_cast<size_t>(EVP_CIPHER_get_iv_length(_cipher));
}

size_t SymmetricCipher::Run(bool encrypt, bool padded, std::span<const uint8_t> from, std::span<const uint8_t> key,
                            std::span<const uint8_t> iv, uint8_t* to) const {
    if (key.size() != KeySize() || iv.size() != BlockSize()) {
        throw ArgumentError("Key or vector do not have the length that the cipher needs.");
    }
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    int size = 0, rest = 0;
    // The steps stop at the first failure. Final writes behind the `size` bytes of Update, and
    // with padding on it also checks the padding when deciphering.
    bool done = EVP_CipherInit_ex(context.get(), _cipher, nullptr, key.data(), iv.data(), encrypt) &&
                EVP_CIPHER_CTX_set_padding(context.get(), padded) &&
                EVP_CipherUpdate(context.get(), to, &size, from.data(), static_cast<int>(from.size())) &&
                EVP_CipherFinal_ex(context.get(), to + size, &rest);
    if (!done) {
        OPENSSL_thread_stop();  // frees its notes on the error; a worker that ends after `main` would leak them
        throw FormatError("The data cannot be deciphered with this key.");
    }
    return static_cast<size_t>(size + rest);
}

Bytes SymmetricCipher::Encrypt(std::span<const uint8_t> plain, std::span<const uint8_t> key, std::span<const uint8_t> iv) const {
    // Padding adds between one byte and a whole block: with blocks of 16, 5 bytes become 16 and 16
    // become 32.
    Bytes secret(static_cast<uint32_t>(plain.size() + BlockSize()));
    secret.Resize(static_cast<uint32_t>(Run(/*encrypt=*/true, /*padded=*/true, plain, key, iv, secret.begin())));
    return secret;
}

Bytes SymmetricCipher::Decrypt(std::span<const uint8_t> secret, std::span<const uint8_t> key, std::span<const uint8_t> iv) const {
    // A block needs only the one before it, so the pieces of a long text are deciphered side by side.
    constexpr size_t kPiece = 256 * 1024;
    // The -1 keeps the last piece from being empty: 262144 bytes are one piece, 600000 are three,
    // the last of 75712.
    const size_t last = secret.empty() ? 0 : (secret.size() - 1) / kPiece;
    Bytes plain(static_cast<uint32_t>(secret.size() + BlockSize()));
    size_t end = 0;
    ParallelFor(last + 1, [&](size_t i) {
        // A later piece takes the enciphered block just before it as its vector; with blocks of
        // 16, piece 1 uses bytes 262128 to 262143.
        auto vector = i ? secret.subspan(i * kPiece - BlockSize(), BlockSize()) : iv;
        auto piece = secret.subspan(i * kPiece, std::min(kPiece, secret.size() - i * kPiece));
        // Only the last piece ends in padding. The others yield exactly as many bytes as they
        // read, so no piece writes into the next.
        size_t size = Run(/*encrypt=*/false, /*padded=*/i == last, piece, key, vector, plain.begin() + i * kPiece);
        if (i == last) end = i * kPiece + size;
    });
    plain.Resize(static_cast<uint32_t>(end));
    return plain;
}

void Utility::Secret2KV(const SymmetricCipher& algorithm, std::string_view secret, Bytes& key, Bytes& iv) {
    constexpr size_t kText = 44;
    // AES-256-CBC needs 32 + 16 bytes: the key is the first 32 characters, the vector the other 12
    // and 4 bytes of the digest.
    unsigned char material[kText + 1 + SHA256_DIGEST_LENGTH];  // the digest overwrites the text's closing zero
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(), digest);
    EVP_EncodeBlock(material, digest, sizeof digest);
    std::ranges::copy(digest, material + kText);
    size_t keySize = algorithm.KeySize(), end = keySize + algorithm.BlockSize();
    if (end > kText + sizeof digest) throw ArgumentError("A pass phrase does not give enough bytes for this cipher.");
    key = Bytes(material, material + keySize);
    iv = Bytes(material + keySize, material + end);
}

Text Utility::ToBase64(std::span<const uint8_t> bytes) {
    // Each started group of three bytes takes four characters, so 5 bytes give 8. The encoder's
    // closing zero falls on the string's own.
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), static_cast<int>(bytes.size()));
    return text;
}

Bytes Utility::FromBase64(std::string_view text) {
    Bytes bytes(static_cast<uint32_t>(text.size() / 4 * 3));
    int size =
        text.size() % 4 ? -1 : EVP_DecodeBlock(bytes.begin(), reinterpret_cast<const uint8_t*>(text.data()), static_cast<int>(text.size()));
    if (size != static_cast<int>(bytes.Count())) throw FormatError("The text is not Base64.");
    // The decoder counts padding as zero bytes: "QQ==" gives 3, of which 2 are cut. Without '='
    // the difference is 0.
    size_t padding = text.size() - std::min(text.find('='), text.size());
    bytes.Resize(bytes.Count() - static_cast<uint32_t>(std::min<size_t>(padding, 2)));
    return bytes;
}

void Utility::FillRandom(std::span<uint8_t> bytes) {
    if (RAND_bytes(bytes.data(), static_cast<int>(bytes.size())) != 1) throw InvalidOperation("The system gives no random numbers.");
}

}  // namespace NX
