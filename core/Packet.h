#pragma once

// What travels between the app and a platform server; both ends use this code.
// The bytes are described in Packet.cpp.

// One key enciphers, the other signs. Either side derives the pair from a text that both know:
// the token of the sign-in, or the id of the device while nobody is signed in.
struct KeyPair
{
    QByteArray cipher, signature;

    static KeyPair from(const QString &secret);
};

// AES-128-CBC under a fresh random start value, then signed: what was changed, cut off or made with other keys
// does not open.
QByteArray encipher(const QByteArray &plain, const KeyPair &keys);
std::optional<QByteArray> decipher(QByteArrayView enciphered, const KeyPair &keys);

struct FileBlock
{
    QByteArray bytes;
    QString name = {}; // travels without its extension; none: the time of sending
    quint8 type = 2;

    bool operator==(const FileBlock &) const = default;
};

struct RequestPacket
{
    enum Keys : char { Token = 'T', Device = 'D' };

    Keys keys = Device;
    QString owner; // whose keys: the id of the session or of the device
    QJsonObject json;
    QList<FileBlock> files = {};
};

QByteArray encodeRequest(const RequestPacket &packet, const KeyPair &keys);

// Nothing when the bytes are no packet, or when its JSON part does not open with the keys found for its owner.
using FindKeys = std::function<std::optional<KeyPair>(RequestPacket::Keys, const QString &owner)>;
std::optional<RequestPacket> decodeRequest(QByteArrayView bytes, const FindKeys &findKeys);

// An answer is a JSON object; with keys, its data member travels enciphered.
QByteArray encodeAnswer(QJsonObject answer, const std::optional<KeyPair> &keys);

// Nothing when the body is no JSON object or its data does not open.
std::optional<QJsonObject> decodeAnswer(const QByteArray &body, const KeyPair &keys);
