#pragma once

#include "core/BaseServer.h"
#include "core/Reply.h"
#include "ui/FormRows.h"

/// A form's row for the four characters that a picture shows. It fetches the picture when it first appears; a tap on
/// the picture fetches another.
class PictureCodeRow : public TitledRow
{
public:
    using Fetch = std::function<void(Answer<Picture> answer)>;

    /// An icon takes the place of the title.
    explicit PictureCodeRow(Fetch fetch, const QString &placeholder = "请输入图片验证码", const QString &icon = {});

    const std::shared_ptr<TextField> &field() const { return field_; }
    /// Where no new picture comes, a toast says why and the old one stays.
    void renew();

protected:
    void layoutSubviews() override;

private:
    class CodePicture;

    bool hasIcon_;
    std::shared_ptr<TextField> field_;
    std::shared_ptr<CodePicture> picture_;
};
