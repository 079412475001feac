#pragma once

#include <algorithm>
#include <string>
#include <utility>

#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/Subject.h"

// Advertisements and the offerwall.
namespace Halvexkit {

class AdsLoadFailEvent : public Subject<AdsLoadFailEvent> {
public:
    AdsLoadFailEvent& Data() { return *this; }
};

class AdsCloseEvent : public Subject<AdsCloseEvent> {
public:
    AdsCloseEvent& Data() { return *this; }
};

// The player has earned currency in the offerwall.
class AdsOnCurrencySpend : public Subject<AdsOnCurrencySpend> {
public:
    std::string name;
    int cut = 0;  // the amount, never below 0

    AdsOnCurrencySpend& Data(std::string currency, int amount) {
        DebugUtil::Log("AdsOnCurrencySpend : {0} {1}", currency, amount);
        name = std::move(currency), cut = std::max(amount, 0);
        return *this;
    }
};

}  // namespace Halvexkit
