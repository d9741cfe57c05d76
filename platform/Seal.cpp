#include "platform/Seal.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

// AES-256-GCM; a sealed text is nonce, tag, cipher text.
static constexpr int nonceSize = 12, tagSize = 16;

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

static Context newContext()
{
    return {EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
}

static const uchar *in(const QByteArray &bytes, int offset = 0)
{
    return reinterpret_cast<const uchar *>(bytes.constData()) + offset;
}

static uchar *out(QByteArray &bytes, int offset = 0)
{
    return reinterpret_cast<uchar *>(bytes.data()) + offset;
}

static QByteArray randomBytes(int size)
{
    QByteArray bytes(size, Qt::Uninitialized);
    if (RAND_bytes(out(bytes), size) != 1)
        qFatal("No random numbers to make a key from");
    return bytes;
}

QByteArray randomKey()
{
    return randomBytes(keySize);
}

QByteArray seal(const QByteArray &plain, const QByteArray &key)
{
    Q_ASSERT(key.size() == keySize);
    QByteArray sealed = randomBytes(nonceSize);
    sealed.resize(nonceSize + tagSize + plain.size());
    const Context context = newContext();
    int size = 0;
    EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, in(key), in(sealed));
    EVP_EncryptUpdate(context.get(), out(sealed, nonceSize + tagSize), &size, in(plain), int(plain.size()));
    EVP_EncryptFinal_ex(context.get(), out(sealed, nonceSize + tagSize + size), &size);
    EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, tagSize, out(sealed, nonceSize));
    return sealed;
}

std::optional<QByteArray> unseal(const QByteArray &sealed, const QByteArray &key)
{
    const int plainSize = int(sealed.size()) - nonceSize - tagSize;
    if (plainSize < 0 || key.size() != keySize)
        return {};
    QByteArray plain(plainSize, Qt::Uninitialized), tag = sealed.mid(nonceSize, tagSize);
    const Context context = newContext();
    int size = 0;
    EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, in(key), in(sealed));
    EVP_DecryptUpdate(context.get(), out(plain), &size, in(sealed, nonceSize + tagSize), plainSize);
    EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, tagSize, out(tag));
    if (EVP_DecryptFinal_ex(context.get(), out(plain, size), &size) != 1)
        return {};
    return plain;
}
