#include "ui/PasswordStrengthMeter.h"

#include "platform/Label.h"
#include "ui/Colors.h"
#include "ui/Text.h"

PasswordStrengthMeter::PasswordStrengthMeter(const QRectF &frame, qreal gap) : View(frame)
{
    const QStringList names{"弱", "中", "强"};
    const qreal share = (width() + gap) / qreal(names.size());
    for (int i = 0; i < names.size(); ++i) {
        const auto label = add<Label>(QRectF(i * share, 0, share - gap, height()), names[i]);
        label->setFont(systemFont(14));
        label->setTextColor(Qt::white);
        label->setAlignment(Qt::AlignHCenter);
        label->setCornerRadius(3);
    }
    setPassword({});
}

void PasswordStrengthMeter::setPassword(const QString &password)
{
    const QColor lit[] = {PwdRuoColor(), PwdZhongColor(), PwdQiangColor()};
    const int level = password.isEmpty() ? 0 : int(passwordStrength(password));
    for (int i = 0; const auto &label : subviews()) {
        label->setBackgroundColor(i < level ? lit[i] : PwdGrayColor());
        ++i;
    }
}
