#pragma once

#include "core/Json.h"

/// A learner's permit, as one reads it: each value comes with its caption.
struct ExamCard
{
    QString bh_key, xh; // the number
    QString xm_key, xm;
    QString xb_key, xb;
    QString csrq_key, csrq;
    QString sfzmhm_key, sfzmhm;
    QString zjcxdh_key, zjcx;
    QString yxqqsrq_key, yxqs; // valid from
    QString yxqjzrq_key, yxqz; // until
    QString zpurl;             // address of the photo
};
BOOST_DESCRIBE_STRUCT(ExamCard, (),
                      (bh_key, xh, xm_key, xm, xb_key, xb, csrq_key, csrq, sfzmhm_key, sfzmhm, zjcxdh_key, zjcx,
                       yxqqsrq_key, yxqs, yxqjzrq_key, yxqz, zpurl))

struct LearningDrvCertData
{
    QString ewm; // its code, a picture in Base64
    ExamCard examcard;
    QString tsxx1, tsxx; // a heading and its hint
    QString cwxx;        // why there is no photo
};
BOOST_DESCRIBE_STRUCT(LearningDrvCertData, (), (ewm, examcard, tsxx1, tsxx, cwxx))

/// The sign on the car of somebody who learns without a school.
struct LearningDrvIDResult
{
    QString xh, lsh;
    QString zxryxm, zxrysfzmhm; // who learns
    QString zdryxm, zdryjszh;   // who goes along
    QString zxychphm, clsbdh;   // the vehicle
    QString qfjg, qfjgmc;       // the office
    QString ccqfrq, yxqz;       // issued, valid until
};
BOOST_DESCRIBE_STRUCT(LearningDrvIDResult, (),
                      (xh, lsh, zxryxm, zxrysfzmhm, zdryxm, zdryjszh, zxychphm, clsbdh, qfjg, qfjgmc, ccqfrq, yxqz))
