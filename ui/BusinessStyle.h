#pragma once

/// The businesses of the app. Servers and the screens that several of them share know them by these numbers.
enum class BusinessStyle {
    PlateChoice = 0,
    PlateReplacement = 1,
    PermitReplacement = 2,
    StickerReplacement = 3,
    InspectionBooking = 4,
    ExamBooking = 5,
    ExamCancellation = 6,
    OutOfTownExamBooking = 7,
    LicenceRenewal = 8,
    LostLicence = 9,
    DamagedLicence = 10,
    OverAgeRenewal = 11,
    RenewalExtension = 12,
    ReviewExtension = 13,
    HealthProofExtension = 14,
    ViolationHandling = 15,
    FinePayment = 16,
    VehicleContactChange = 17,
    LicenceContactChange = 18,
    Registration = 19,
};
