#pragma once

#include "core/BaseManager.h"
#include "features/regions/DirectoryModel.h"

/// Finds the offices of an issuing office's area, at the server that the module Directory uses.
class DirectoryManager : public BaseManager<DirectoryManager>
{
public:
    /// An empty key word or business code leaves nothing out. Distances are told only where the phone's place is known.
    void searchDirectoryWithKeyWord(const QString &keyWord, const QString &fzjg, const QString &ywfw,
                                    const std::optional<Coordinate> &phone, Answer<QList<DirectoryModel>> result);
};
