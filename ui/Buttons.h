// Buttons and picture texts that look the same on every screen.
#pragma once

#include "platform/Button.h"

/// The app's standard button.
std::shared_ptr<Button> blueButton(const QRectF &frame, const QString &title, std::function<void()> action = {});

/// A title under its picture.
std::shared_ptr<Button> verticalButton(const QRectF &frame, const QString &title, const Image &image,
                                       std::function<void()> action = {});

/// A title that reads as a link: phone numbers, ways to a page.
std::shared_ptr<Button> underlinedButton(const QRectF &frame, const QString &title, std::function<void()> action = {});

/// A picture and a text beside it in the middle of the frame, only to be read.
std::shared_ptr<Button> imageLabel(const QRectF &frame, const Image &image, const QString &text);

/// A vehicle's number on the plate of its kind, only to be read. The kind is a code such as "02".
std::shared_ptr<Button> plateLabel(const QRectF &frame, const QString &number, const QString &kind);
/// Shows another vehicle on a plate that is there.
void showPlate(Button &plate, const QString &number, const QString &kind);
