/*
 * Ties the members of StorageDemo to their stored names and creates the record's methods from
 * them.
 */
#include "kit/services/profile/StorageDemo.h"

#include "kit/services/profile/RecordForm.h"

template <> struct Ashvane::Engine::Description<Halvexkit::StorageDemo> {
    using Self = Halvexkit::StorageDemo;
    using Bases = Types<>;
    // Loading, saving and clearing reach only the members visited here. Renaming "coin" would
    // leave the stored amount among the unknown members and Coin at its default.
    template <class F> static constexpr void Visit(F& visit) {
        visit(std::string_view("coin"), &Self::Coin);
        visit(std::string_view("gem"), &Self::Gem);
        visit(std::string_view("sound"), &Self::Sound);
        visit(std::string_view("map"), &Self::Map);
        visit(std::string_view("level"), &Self::Level);
        visit(std::string_view("adEnterGameCoolDownTime"), &Self::AdEnterGameCoolDownTime);
        visit(std::string_view("adResetTime"), &Self::AdResetTime);
        visit(std::string_view("adSettingWatchCount"), &Self::AdSettingWatchCount);
        visit(std::string_view("adVideoWatchCount"), &Self::AdVideoWatchCount);
        visit(std::string_view("adVideoWatchTime"), &Self::AdVideoWatchTime);
        visit(std::string_view("openStoreTimesWithoutPayment"), &Self::OpenStoreTimesWithoutPayment);
    }
};

// Needs the description above. Sources that include only the header link to the methods created
// here.
template class Halvexkit::StorageRecord<Halvexkit::StorageDemo>;
