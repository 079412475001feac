#pragma once

#include <string_view>

namespace Tables {

// What a role may learn about: its wishes are the role's talents.
struct Authority {
    int ID = 0;
    int RoleID = 0;
    std::string_view Name;
};

}  // namespace Tables
