#pragma once

namespace Ashvane {

// Every screen by its id.
class ViewFactory {
public:
    enum class ViewId { Login = 0, Relive = 15 };
};

}  // namespace Ashvane
