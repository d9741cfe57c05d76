#pragma once

constexpr int keySize = 32;

// A new secret from the system's random source.
QByteArray randomKey();

// Enciphers and signs: what was changed, cut off or sealed with another key does not open.
QByteArray seal(const QByteArray &plain, const QByteArray &key);
std::optional<QByteArray> unseal(const QByteArray &sealed, const QByteArray &key);
