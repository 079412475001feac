#pragma once

#include <future>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Catalogue.h"
#include "engine/assets/Model.h"

namespace Ashvane::Engine {

// Reads the models of requested assets on other threads, until the frame that completes the request needs them.
class ModelsAhead {
public:
    using Catalogues = std::vector<std::shared_ptr<const Catalogue>>;
    using Models = std::map<std::string, ModelData>;  // by path

    // Begins to read the models that the asset shows, except for the loaded ones. They are kept as long as the result.
    // Destroying it early doesn't wait for the other threads.
    std::shared_ptr<const void> Begin(const Catalogues& catalogues, std::string_view address,
                                      std::set<std::string, std::less<>> loaded);
    std::optional<ModelData> Take(const std::string& path);  // none for models that weren't read ahead, or are faulty

private:
    struct Batch {
        std::future<Models> Reading;  // without a result once that is in Found
        Models Found;
    };

    std::vector<std::weak_ptr<Batch>> m_Batches;
};

}  // namespace Ashvane::Engine
