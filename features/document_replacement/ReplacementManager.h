#pragma once

#include "core/BaseManager.h"
#include "features/document_replacement/BhphSubmitModel.h"

class ReplacementManager : public BaseManager<ReplacementManager>
{
public:
    /// Answers with the serial number of the application.
    void submit(const BhphSubmitModel &application, const QString &phoneCode, Answer<QString> result);
    /// With a photo of the invoice. The server wants to have it before a sticker is applied for.
    void saveInsurance(const InsuranceModel &insurance, const QByteArray &photo, const QString &fzjg,
                       Answer<QString> result);
};
