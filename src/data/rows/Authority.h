#pragma once

#include <string_view>

namespace Tables {

// A group of talents that a role can learn. The talents are the wishes that name it.
struct Authority {
    int ID = 0;
    int RoleID = 0;
    std::string_view Name;
};

}  // namespace Tables
