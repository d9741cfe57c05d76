#pragma once

#include "platform/Timer.h"
#include "platform/View.h"

class ListView;

/// A place in a table or a grid; in a grid the row counts its items.
struct IndexPath
{
    int section = 0;
    int row = 0;
    auto operator<=>(const IndexPath &) const = default;
};

enum class SelectionStyle { None, Gray };

/// What a table and a grid are filled with. The list keeps those with an identifier and hands them out again.
class ListCell : public View
{
public:
    using View::View;

    /// The look while a finger is on it. A tap reaches the screen in any case.
    void setSelectionStyle(SelectionStyle style) { selection_ = style; }
    const QString &identifier() const { return identifier_; }

    void touchBegan(const Touch &touch) override;
    void touchMoved(const Touch &touch) override;
    void touchEnded(const Touch &touch) override;
    void touchCancelled() override;

protected:
    /// Called before the cell shows another row.
    virtual void prepareForReuse() {}
    ListView *list() const;

private:
    friend class ListView;

    void setHighlighted(bool highlighted);

    QString identifier_;
    IndexPath path_;
    SelectionStyle selection_ = SelectionStyle::Gray;
    bool pressed_ = false;
    Timer highlighting_;
    std::shared_ptr<View> highlight_;
};
